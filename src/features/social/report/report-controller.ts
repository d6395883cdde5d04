import { provider } from '../../../core/account/provider';
import { newUuid } from '../../../core/data/uuid';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { flag, initial, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { FormController } from '../../../core/state/form';
import { controller } from '../../../core/state/notifier';
import type { Both } from '../../../core/text/language';

export class ReportFormState extends record('ReportFormState', {
  /** As the server calls it. */
  reason: optional(text),
  details: initial(text, ''),
  isSubmitting: initial(flag, false),
  isDone: initial(flag, false),
  failure: optional(ApiFailure),
}) {}

/** Where a report goes, and what is said when it has arrived or failed. */
export interface SendReport {
  readonly submit: (reason: string, details: string, id: string) => Promise<Result<null>>;
  readonly outcome: (failure: ApiFailure | null) => Both;
}

class ReportController extends FormController<ReportFormState> {
  /** The server takes the same report only once, also when its answer was lost. */
  private id = newUuid();

  build = () => new ReportFormState();

  choose(reason: string): void {
    this.id = newUuid();
    this.state = this.state.copy({ reason });
  }

  write(details: string): void {
    this.id = newUuid();
    this.state = this.state.copy({ details });
  }

  /** Says how it ended, unless the learner has closed the form meanwhile. */
  async send({ submit, outcome }: SendReport): Promise<void> {
    const { ref } = this;
    const { reason, details } = this.state;
    if (reason === null || !this.isOpen) return;
    await this.submitOnce(() => submit(reason, details, this.id));
    if (!ref.alive) return;
    ref.control(noticeProvider).show({ text: outcome(this.state.failure) });
  }
}

export const reportController = provider(
  'reportController',
  controller(() => new ReportController()),
  { auto: true },
);
