import {
  droppingReader,
  lenientReader,
  listOf,
  needed,
  or,
} from '../../../core/records/json/readers';
import {
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
  textOrNull,
} from '../../../core/records/json/values';
import { anything, int, list, map, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { AssessmentKind } from './assessment-outcome';
import { AssessmentQuestion, readAssessmentQuestion } from './assessment-question';

/** The place of the choice, or what was typed. */
export type AssessmentAnswer = number | string;
export type AssessmentAnswers = ReadonlyMap<string, AssessmentAnswer>;

export class AssessmentSection extends record('AssessmentSection', { id: text, title: text }) {}

/** What a learner is asked at the end of a lesson, a unit or a track. */
export class AssessmentPaper extends record('AssessmentPaper', {
  id: text,
  slug: optional(text),
  kind: AssessmentKind,
  title: optional(text),
  questions: list(AssessmentQuestion),
  sections: list(AssessmentSection),
  /** In percent. */
  passingScore: int,
  xpReward: int,
  durationMinutes: optional(int),
  /** Time runs when it is there. */
  perQuestionSeconds: optional(int),
  draftAnswers: optional(map(text, anything<AssessmentAnswer>())),
}) {
  /** What the server calls it. */
  get key(): string {
    return this.slug ?? this.id;
  }
}

export const readAnswers = (value: unknown): AssessmentAnswers =>
  new Map(
    Object.entries(mapOrEmpty(value)).flatMap(([id, answer]) => {
      const read = textOrNull(answer) ?? readJsonInt(answer);
      return read === null ? [] : [[id, read] as const];
    }),
  );

export const readAssessmentPaper = lenientReader(AssessmentPaper, {
  id: or(stringOrNull, ''),
  slug: stringOrNull,
  kind: AssessmentKind.fromWire,
  title: stringOrNull,
  questions: listOf(readAssessmentQuestion),
  sections: listOf(
    droppingReader(AssessmentSection, { id: needed(stringOrNull), title: or(stringOrNull, '') }),
  ),
  passingScore: or(readJsonInt, 70),
  xpReward: readJsonIntOrZero,
  durationMinutes: readJsonInt,
  perQuestionSeconds: (value) => {
    const seconds = readJsonIntOrZero(value);
    return seconds > 0 ? seconds : null;
  },
  draftAnswers: (value) => {
    const answers = readAnswers(value);
    return answers.size > 0 ? answers : null;
  },
});
