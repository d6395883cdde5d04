import type { UiLocale } from '../../src/core/models/account';
import { isCollected } from '../../src/core/models/flashcards';
import type { WordSummary } from '../../src/core/models/word-summary';
import { isKanaOnly } from '../../src/core/text/kana';
import { romajiOf } from '../../src/core/text/romaji-of';
import type { WordCollectionInfo } from '../../src/features/dictionary/data/word-detail';
import type { DictionaryWord } from '../content/dictionary';
import { askedFirst } from '../search/glosses';
import type { Told } from '../shared/reply';
import { localeOf } from '../shared/reply';
import type { RouteContext } from '../shared/routes';
import { learnerOf } from '../shared/tokens';
import { Study } from './study';

/** Who looks words up, and in which language. A guest has no study. */
export interface Reader {
  readonly locale: UiLocale;
  readonly study: Study | null;
}

export function readerOf(context: RouteContext): Reader {
  const learner = learnerOf(context);
  const study = learner ? new Study(context.get('world'), learner) : null;
  return { locale: localeOf(context), study };
}

/** A word as lists show it, where somebody may have asked for one of its meanings. */
export function summaryOf(
  word: DictionaryWord,
  { locale, study }: Reader,
  asked = '',
): Told<WordSummary> {
  const glosses = askedFirst(asked, word.senses[0]?.glosses[locale] ?? []);
  return {
    id: word.id,
    expression: word.writing,
    kana: word.kana,
    romaji: romajiOf(word.kana),
    jlptLevel: word.level,
    common: word.isCommon,
    isKanaOnly: isKanaOnly(word.writing),
    usuallyKana: false,
    glosses,
    freqRank: null,
    primaryMeaning: glosses[0] ?? null,
    collected: study ? collectionOf(word, study).collected : undefined,
  };
}

/** Each review brings one more meaning, which stays: so a card begins with what matters most. */
export function collectionOf({ id, senses }: DictionaryWord, study: Study) {
  const found = study.find('wordCards', `${id}:jp_to_en`)?.data;
  const card = found && isCollected(found) ? found : null;
  const suspended = Boolean(card?.suspendedAt);
  const unlocked = card ? senses.slice(0, 1 + Number(card.mostReps ?? card.reps)) : [];
  return {
    collected: Boolean(card) && !suspended,
    suspended,
    unlockedSenseIds: unlocked.map((sense) => sense.id),
    due: card?.due ?? null,
    cardState: card?.state ?? null,
  } satisfies Told<WordCollectionInfo>;
}
