import type { Prefs } from '../../../core/platform/prefs';
import { isTrue, textOrNull } from '../../../core/records/json/values';

const place = 'velunkora_match_room';

/**
 * The room in which the learner waits for others: of a tournament, or their own. Not every server says
 * again what it is, so that this device remembers it, also for who opens the application again.
 */
export class KeptRoom {
  constructor(private readonly own: Prefs) {}

  keep(matchId: string, tournamentId: string | null = null): void {
    this.own.writeJson(place, { matchId, tournamentId, isAlone: true });
  }

  /** Somebody else has come. */
  fill(): void {
    const kept = this.own.readJson(place);
    if (isTrue(kept?.isAlone)) this.own.writeJson(place, { ...kept, isAlone: false });
  }

  isAloneIn = (matchId: unknown): boolean => isTrue(this.find(matchId)?.isAlone);

  /** Null for a match that belongs to none. */
  tournamentOf = (matchId: string): string | null => textOrNull(this.find(matchId)?.tournamentId);

  private find(matchId: unknown) {
    const kept = this.own.readJson(place);
    return kept?.matchId === matchId ? kept : null;
  }
}
