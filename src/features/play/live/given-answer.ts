import type { Prefs } from '../../../core/platform/prefs';
import { fieldsReader } from '../../../core/records/json/readers';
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

const givenAnswer = fieldsReader<GivenAnswer>({
  index: readJsonIntOrZero,
  question: mapOrEmpty,
  answer: (value) => value,
  timeMs: readJsonIntOrZero,
});

const place = 'velunkora_match_answer';

/** The answer of which nothing has been heard yet, for who opens the application again. */
export class KeptAnswer {
  constructor(
    private readonly own: Prefs,
    private readonly matchId: string,
  ) {}

  keep(given: GivenAnswer): void {
    this.own.writeJson(place, { ...given, matchId: this.matchId });
  }

  find(): GivenAnswer | null {
    const kept = this.own.readJson(place);
    return kept?.matchId === this.matchId ? givenAnswer(kept) : null;
  }

  forget(): void {
    this.own.remove(place);
  }
}
