import { family } from '../../../core/account/provider';
import { draft, type Sealed } from '../../../core/data/draft';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { textOrNull } from '../../../core/records/json/values';
import { flag, initial, optional } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { FormController } from '../../../core/state/form';
import { controller } from '../../../core/state/notifier';
import { both, type Both } from '../../../core/text/language';

export interface Report {
  /** As the server calls it. */
  readonly reason: string | null;
  readonly details: string;
}

/** By what it is about. */
export const reportDraft = draft('report', ({ reason, details }): Report => ({
  reason: textOrNull(reason),
  details: textOrNull(details) ?? '',
}));

class ReportFormState extends record('ReportFormState', {
  isSubmitting: initial(flag, false),
  isDone: initial(flag, false),
  failure: optional(ApiFailure),
}) {}

/** Where a report goes, and what the learner is told then. */
export interface SendReport {
  readonly submit: (report: Sealed<Report>) => Promise<Result<null>>;
  readonly sent: Both;
  /** Why trying again now would not help; null where it may. */
  readonly refused?: (failure: ApiFailure) => Both | null;
}

class ReportController extends FormController<ReportFormState, string> {
  build = () => new ReportFormState();

  /** Says how it ended, unless the learner has closed the form meanwhile. */
  async send({ submit, sent, refused }: SendReport): Promise<void> {
    const { ref } = this;
    if (!this.isOpen) return;
    const writing = ref.control(reportDraft(this.key));
    const report = writing.seal();
    await this.submitOnce(async () => {
      const answer = await submit(report);
      if (answer.is === 'Ok') writing.clear(report);
      return answer;
    });
    if (!ref.alive) return;
    const { failure } = this.state;
    const text = failure ? (refused?.(failure) ?? notSent) : sent;
    ref.control(noticeProvider).show({ text });
  }
}

const notSent = both(
  "The report didn't send and your text is still here",
  'Laporan belum terkirim dan tulisanmu masih di sini',
);

/** By what the report is about. */
export const reportController = family(
  'reportController',
  controller(() => new ReportController()),
  { auto: true },
);
