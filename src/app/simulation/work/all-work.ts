import { collectedWord } from './collected-word';
import { dailyCard } from './daily-card';
import { discovery } from './discovery';
import { friendship } from './friendship';
import { lessonStep } from './lesson-step';
import { letter } from './letter';
import { notice } from './notice';
import { paper } from './paper';
import { pausedCard } from './paused-card';
import { quiz } from './quiz';
import { readingAnswers } from './reading-answers';
import { review } from './review';
import { ride } from './ride';
import { setting } from './setting';
import { translation } from './translation';
import type { Work } from './work';
import { writtenCharacter } from './written-character';

export const allWork = {
  review,
  collectedWord,
  pausedCard,
  writtenCharacter,
  lessonStep,
  quiz,
  paper,
  readingAnswers,
  translation,
  letter,
  setting,
  ride,
  discovery,
  dailyCard,
  notice,
  friendship,
} satisfies Record<string, Work>;
