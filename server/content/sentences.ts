import { once } from '../../src/core/text/once';
import type { Level } from './dictionary';
import { allGrammarPoints } from './grammar';
import { sentencesInIndonesian } from './indonesian';
import { listedSentences } from './jisho';
import { withoutReadings, type AnnotatedText } from './text-tables';
import { allWords, type Example } from './words';

export const ownSentences: readonly (Example & { readonly level: Level })[] = [
  ...allWords.map(({ level, example }) => ({ ...example, level })),
  ...allGrammarPoints.flatMap(({ level, clozes }) =>
    clozes.map(({ sentence, answers: [answer = ''], en, id }) => ({
      japanese: sentence.replace('{blank}', answer),
      en,
      id,
      level,
    })),
  ),
];

/** Those of the package that we have in Indonesian, too, the easy ones first. */
export const otherSentences = once(async (): Promise<readonly Example[]> =>
  (await listedSentences()).flatMap(({ japanese, english: en }) => {
    const id = sentencesInIndonesian().get(withoutReadings(japanese));
    return id ? [{ japanese, en, id }] : [];
  }),
);

/** Ours and those of the package. */
export const allSentences = async (): Promise<readonly AnnotatedText[]> =>
  [...ownSentences, ...(await listedSentences())].map(({ japanese }) => japanese);
