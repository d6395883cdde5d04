/*
 * Turns a caught error into a crash report and carries it to the telemetry queue by way of a
 * spool. reportError drops repeats, writes the report to the spool and starts a flush that it does
 * not wait for. The flush offers the spooled reports to the queue one after another, and one the
 * queue did not take stays for a later flush.
 */
import type { Clock } from '../../platform/clock';
import { appLog } from '../../platform/log';
import type { Duration, Time } from '../../records/time';
import { newUuid } from '../../records/uuid';
import {
  CrashReport,
  crashFingerprint,
  crashMessageOf,
  crashStackOf,
  errorTypeName,
} from './crash-report';
import type { CrashSpool } from './crash-spool';
import type { TelemetryEnvelope } from './telemetry-context';
import type { TelemetryQueue } from './telemetry-queue';

/** Within it, the same fault is reported once. */
const duplicateWindow: Duration = 10_000;

/** Keeps errors until the server can be told of them. It never fails itself. */
export class CrashReporter {
  private readonly recentReports = new Map<string, Time>();
  private isFlushing = false;

  constructor(
    private readonly spool: CrashSpool,
    private readonly queue: TelemetryQueue,
    private readonly envelope: () => TelemetryEnvelope,
    private readonly clock: Clock,
  ) {}

  /**
   * An arrow property, so that it can be handed over by itself as the crash handler and still find
   * its reporter.
   */
  readonly reportError = (error: unknown, boundary: string | null, fatal: boolean): void => {
    try {
      const [type, message, stack] = [
        errorTypeName(error),
        crashMessageOf(error),
        crashStackOf(error),
      ];
      if (this.isDuplicate(message, boundary)) return;
      const fingerprint = crashFingerprint(message, stack, type);
      const occurredAt = this.clock.now();
      const id = newUuid();
      this.spool.append(
        new CrashReport({ id, type, message, stack, fingerprint, fatal, boundary, occurredAt }),
      );
      void this.flushCrashSpool();
    } catch (failure) {
      appLog.severe('crash reporter failed', failure);
    }
  };

  /** A report leaves the spool once the queue has it. */
  async flushCrashSpool(): Promise<void> {
    if (this.isFlushing) return;
    this.isFlushing = true;
    try {
      for (const report of this.spool.readAll()) await this.flush(report);
    } catch (error) {
      appLog.warning('crash flush failed', error);
    }
    this.isFlushing = false;
  }

  private async flush(report: CrashReport): Promise<void> {
    // The report's id serves as the event id, so a report that is queued again, because the page
    // ended before it left the spool, counts as the same item.
    const isQueued = await this.queue.enqueueTelemetry({
      kind: 'crash',
      name: 'client_error',
      stage: 'crash',
      occurredAt: report.occurredAt,
      payload: { error: report.toJson(), context: this.envelope() },
      eventId: report.id,
    });
    if (isQueued) this.spool.remove(report.id);
  }

  private isDuplicate(message: string, boundary: string | null): boolean {
    const key = `${message}|${boundary ?? ''}`;
    const now = this.clock.now();
    const last = this.recentReports.get(key);
    // The distance counts, not the sign: with last at 50_000 and a clock set back to 20_000, the
    // plain difference of -30_000 would pass for a repeat. A repeat does not renew the time, so a
    // fault at 0, 4_000 and 10_000 is reported at 0 and at 10_000.
    if (last !== undefined && Math.abs(now - last) < duplicateWindow) return true;
    this.recentReports.delete(key); // so that it goes to the end
    this.recentReports.set(key, now);
    // A Map lists its keys in the order they were set, so the first is the oldest; the 129th entry
    // pushes it out.
    const [oldest] = this.recentReports.keys();
    if (this.recentReports.size > 128 && oldest !== undefined) this.recentReports.delete(oldest);
    return false;
  }
}
