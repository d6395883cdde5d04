import type { Prefs } from '../../platform/prefs';
import { jsonOrNull } from '../../records/json/parse';
import { type CrashReport, readCrashReport } from './crash-report';

const key = 'velunkora_crash_spool';
const most = 32;

/**
 * Reports that are not in the queue yet. They are written at once, because the page may be about to
 * end. One a line, so that a damaged one does not cost the others.
 */
export class CrashSpool {
  constructor(private readonly prefs: Prefs) {}

  readAll(): readonly CrashReport[] {
    return this.lines().flatMap((line) => reportOf(line) ?? []);
  }

  append(report: CrashReport): void {
    const kept = this.lines().slice(1 - most);
    this.write([...kept, JSON.stringify(report.toJson())]);
  }

  remove(id: string): void {
    this.write(this.lines().filter((line) => reportOf(line)?.id !== id));
  }

  private lines(): readonly string[] {
    return (this.prefs.read(key) ?? '').split('\n').filter((line) => line.trim() !== '');
  }

  private write(lines: readonly string[]): void {
    if (lines.length === 0) this.prefs.remove(key);
    else this.prefs.write(key, lines.join('\n'));
  }
}

const reportOf = (line: string): CrashReport | null => readCrashReport(jsonOrNull(line));
