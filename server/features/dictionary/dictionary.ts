import type { WordSummary } from '../../../src/core/models/word-summary';
import { containsKanji } from '../../../src/core/text/kana';
import type { KanjiPage } from '../../../src/features/dictionary/data/kanji-info';
import type {
  RelatedWord,
  WordDetail,
  WordSense,
} from '../../../src/features/dictionary/data/word-detail';
import { dictionary as allWords, levels, type DictionaryWord } from '../../content/dictionary';
import { kanjiInfo } from '../../content/kanji-info';
import { wordClassIn } from '../../content/word-classes';
import { searchWords } from '../../search/search';
import { numberOf, ok, pageOf, refuse, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { collectionOf, readerOf, summaryOf, type Reader } from '../../study/word-summaries';
import { exampleFor, examplesOf } from './examples';

/** What there is to look up. Guests may, too. */
export function dictionary(routes: Routes): void {
  routes.get('/api/dictionary/search', async (context) => {
    const { q = '', levels: wanted } = context.req.query();
    const level = levels.find((one) => one === wanted);
    const reader = readerOf(context);
    const found = pageOf(context, await searchWords(q, level), 20);
    return ok<readonly WordSummary[]>(
      context,
      found.map((word) => summaryOf(word, reader, q)),
    );
  });
  routes.get('/api/dictionary/kanji/:char', async (context) => {
    const { words, kanji } = await allWords();
    const one = kanji.get(context.req.param('char'));
    if (!one) return refuse(context, 404, 'UNKNOWN_KANJI');
    const reader = readerOf(context);
    const using = pageOf(
      context,
      words.filter(({ writing }) => writing.includes(one.kanji)),
      20,
    );
    const shown = using.map((word) => summaryOf(word, reader));
    return ok<KanjiPage>(context, { kanji: kanjiInfo(one, reader.locale), words: shown });
  });
  routes.get('/api/dictionary/words/:id/full', async (context) => {
    const word = (await allWords()).byId.get(Number(context.req.param('id')));
    if (!word) return refuse(context, 404, 'UNKNOWN_WORD');
    const reader = readerOf(context);
    const examples = await examplesOf(word);
    return ok<Told<WordDetail, 'word'>>(context, {
      word: await fullWord(word, reader),
      examples: {
        items: pageOf(context, examples, 10).map((example) => exampleFor(word, example)),
        total: examples.length,
        page: numberOf(context, 'page', 1),
        pageSize: numberOf(context, 'pageSize', 10),
      },
      collection: reader.study && collectionOf(word, reader.study),
    });
  });
}

async function fullWord(word: DictionaryWord, reader: Reader): Promise<Told<WordDetail>> {
  const { words, kanji } = await allWords();
  const chars = [...new Set(word.writing)].filter(containsKanji);
  const isSame = ({ entry }: DictionaryWord) => entry !== '' && entry === word.entry;
  const others = words.filter((other) => other !== word && isSame(other));
  const related = words.filter(
    (other) =>
      other !== word && !isSame(other) && chars.some((char) => other.writing.includes(char)),
  );
  const { locale } = reader;
  return {
    ...summaryOf(word, reader),
    altKanji: [
      ...word.otherWritings,
      ...others.filter(({ kana }) => kana === word.kana).map(({ writing }) => writing),
    ],
    altKana: word.readings.slice(1),
    kanjiChars: chars,
    tags: [],
    senses: word.senses.map(({ id, glosses, classes }): Told<WordSense> => ({
      id,
      glossTexts: glosses[locale],
      partOfSpeech: classes.map((name) => wordClassIn(locale, name)),
    })),
    kanji: chars.flatMap((char) => {
      const one = kanji.get(char);
      return one ? [kanjiInfo(one, locale)] : [];
    }),
    related: related
      .slice(0, 30)
      .filter(isFirstSoWritten)
      .slice(0, 6)
      .map(({ id, writing }): Told<RelatedWord> => ({ expression: writing, wordId: id })),
    retiredAt: null,
  };
}

const isFirstSoWritten = (
  { writing }: DictionaryWord,
  at: number,
  all: readonly DictionaryWord[],
): boolean => all.findIndex((other) => other.writing === writing) === at;
