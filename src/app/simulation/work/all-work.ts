/*
 * Gathers the kinds of work into one record, which the simulation goes through to finish or let go
 * of what waits, and the late arrival test to make one case from each suitable entry.
 */
import { challenge } from './challenge';
import { collectedWord } from './collected-word';
import { dailyCard } from './daily-card';
import { discovery } from './discovery';
import { drill } from './drill';
import { friendship } from './friendship';
import { lessonStep } from './lesson-step';
import { letter } from './letter';
import { notice } from './notice';
import { exam, paper } from './paper';
import { pausedCard } from './paused-card';
import { preference } from './preference';
import { quiz } from './quiz';
import { readingAnswers } from './reading-answers';
import { review } from './review';
import { ride } from './ride';
import { setting } from './setting';
import { translation } from './translation';
import type { Work } from './work';
import { writtenCharacter } from './written-character';

/**
 * The keys appear in test titles. Checking with satisfies keeps them exact while each value must
 * still be a Work.
 */
export const allWork = {
  review,
  collectedWord,
  pausedCard,
  writtenCharacter,
  lessonStep,
  quiz,
  paper,
  exam,
  readingAnswers,
  translation,
  letter,
  setting,
  preference,
  ride,
  drill,
  discovery,
  dailyCard,
  challenge,
  notice,
  friendship,
} satisfies Record<string, Work>;
