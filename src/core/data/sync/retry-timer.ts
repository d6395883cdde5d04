import { apiFailureCode } from '../../network/consequences';
import type { ApiFailure } from '../../network/failure';
import type { Clock } from '../../platform/clock';
import { logger } from '../../platform/log';
import type { Duration } from '../../records/time';

const log = logger('velunkora.sync');
const delays: readonly Duration[] = [1, 4, 15, 60, 300, 900].map((seconds) => seconds * 1000);

const syncRetryDelay = (attempt: number): Duration =>
  attempt <= 0 ? 0 : (delays[Math.min(attempt, delays.length) - 1] ?? 0);

/** Tries again after a failure, less and less often. */
export class RetryTimer {
  private attempt = 0;
  private stop = () => {};

  constructor(
    private readonly clock: Clock,
    private readonly retry: () => void,
  ) {}

  schedule(failure: ApiFailure): void {
    this.stop();
    this.attempt++;
    const delay = syncRetryDelay(this.attempt);
    const code = apiFailureCode(failure);
    log.info(`sync retry ${this.attempt} in ${Math.trunc(delay / 1000)}s after ${code}`);
    this.stop = this.clock.after(delay, this.retry);
  }

  cancel(): void {
    this.stop();
  }

  reset(): void {
    this.attempt = 0;
    this.stop();
  }
}
