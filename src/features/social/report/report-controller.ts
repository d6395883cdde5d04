import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { newUuid } from '../../../core/data/uuid';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { flag, initial, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { FormController } from '../../../core/state/form';
import { controller } from '../../../core/state/notifier';
import { clockTime } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import { ReportReason } from './report-reason';

export class ReportFormState extends record('ReportFormState', {
  reason: optional(ReportReason),
  details: initial(text, ''),
  isSubmitting: initial(flag, false),
  isDone: initial(flag, false),
  failure: optional(ApiFailure),
}) {}

class ReportController extends FormController<ReportFormState> {
  /** The server takes the same report only once, also when its answer was lost. */
  private id = newUuid();

  build = () => new ReportFormState();

  choose(reason: ReportReason): void {
    this.id = newUuid();
    this.state = this.state.copy({ reason });
  }

  write(details: string): void {
    this.id = newUuid();
    this.state = this.state.copy({ details });
  }

  /** Says how it ended, unless the learner has closed the form meanwhile. */
  async send(userId: string): Promise<void> {
    const { ref } = this;
    const { reason, details } = this.state;
    if (!reason || !this.isOpen) return;
    const api = ref.read(apiClientProvider);
    await this.submitOnce(() => sendUserReport(api, details, reason, userId, this.id));
    if (!ref.alive) return;
    ref.control(noticeProvider).show({ text: reportOutcomeText(this.state.failure) });
  }
}

export const reportController = provider(
  'reportController',
  controller(() => new ReportController()),
  { auto: true },
);

const sendUserReport = (
  api: ApiClient,
  details: string,
  reason: ReportReason,
  userId: string,
  clientMutationId: string,
): Promise<Result<null>> =>
  api.postJson('/api/feedback', ignoreData, {
    category: 'user_report',
    reportedUserId: userId,
    reportReason: ReportReason.wire[reason],
    message: details.trim(),
    clientMutationId,
  });

/** Without a failure the report has arrived. */
export function reportOutcomeText(failure: ApiFailure | null): Both {
  if (!failure) return both('Report sent to the moderators', 'Laporan terkirim ke moderator');
  if (failure.is !== 'rateLimited') {
    return both(
      "The report didn't send and your text is still here",
      'Laporan belum terkirim dan tulisanmu masih di sini',
    );
  }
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
