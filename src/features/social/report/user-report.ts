import type { Sealed } from '../../../core/data/draft';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { ApiFailure, Result } from '../../../core/network/failure';
import { clockTime } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import type { Report, SendReport } from './report-controller';

export const userReport = (api: ApiClient, userId: string): SendReport => ({
  submit: (report) => sendUserReport(api, userId, report),
  sent: both('Report sent to the moderators', 'Laporan terkirim ke moderator'),
  refused: limitText,
});

const sendUserReport = (
  api: ApiClient,
  userId: string,
  { written: { reason, details }, id }: Sealed<Report>,
): Promise<Result<null>> =>
  api.postJson('/api/feedback', ignoreData, {
    category: 'user_report',
    reportedUserId: userId,
    reportReason: reason,
    message: details.trim(),
    clientMutationId: id,
  });

function limitText(failure: ApiFailure): Both | null {
  if (failure.is !== 'rateLimited') return null;
  const { resetsAt } = failure;
  if (resetsAt === null) {
    return both(
      "Today's limit is used up. It refills when your day turns over.",
      'Jatah hari ini habis. Terisi lagi saat harimu berganti.',
    );
  }
  return both(
    `Today's limit is used up until ${clockTime(resetsAt, 'en')}`,
    `Jatah hari ini habis sampai pukul ${clockTime(resetsAt, 'id')}`,
  );
}
