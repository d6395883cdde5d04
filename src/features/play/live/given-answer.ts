import type { Prefs } from '../../../core/platform/prefs';
import { mapOrEmpty, readJsonIntOrZero } from '../../../core/records/json/values';
import type { Duration } from '../../../core/records/time';
import type { VersusQuestion } from './wire';

/** What the learner has answered to a question of a live match. */
export interface GivenAnswer {
  readonly index: number;
  /** Another round has questions of the same numbers. */
  readonly question: VersusQuestion;
  readonly answer: unknown;
  /** Only told: the server has a clock of its own. */
  readonly timeMs: Duration;
}

const place = 'velunkora_match_answer';

/** The answer of which nothing has been heard yet. It goes out also when the application was closed meanwhile. */
export class KeptAnswer {
  constructor(
    private readonly own: Prefs,
    private readonly matchId: string,
  ) {}

  keep(given: GivenAnswer): void {
    this.own.writeJson(place, { ...given, matchId: this.matchId });
  }

  find(): GivenAnswer | null {
    const { matchId, index, question, answer, timeMs } = mapOrEmpty(this.own.readJson(place));
    if (matchId !== this.matchId) return null;
    const [at, took] = [readJsonIntOrZero(index), readJsonIntOrZero(timeMs)];
    return { index: at, question: mapOrEmpty(question), answer, timeMs: took };
  }

  forget(): void {
    this.own.remove(place);
  }
}
