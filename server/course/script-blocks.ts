import { containsKanji } from '../../src/core/text/kana';
import { kanaByChar } from '../../src/core/text/kana-table';
import { both } from '../../src/core/text/language';
import { alignReading } from '../../src/core/text/ruby';
import type { ReadingDrillItem } from '../../src/features/learn/blocks/worksheet-row';
import type { LessonBlockOf } from '../../src/features/learn/data/lesson-block';
import { kanjiByName, type Kanji } from '../content/kanji';
import { itemsIn } from '../content/text-tables';
import { wordNamed } from '../content/word-names';
import type { Word } from '../content/words';
import type { Told } from '../shared/reply';
import type { Page } from './page';
import type { BlockWriter, ToldBlock, ToldItem } from './text-blocks';

/** What practises letters, sounds and readings, by the name of the block. */
export const scriptBlocks: { readonly [type: string]: BlockWriter } = {
  kana_chart: ({ columns }): ToldBlock<'KanaChartBlock'> => ({
    chars: kanaIn(columns[0]),
  }),
  kana_drill: ({ columns: [kana, passAccuracy] }): ToldBlock<'KanaDrillBlock'> => ({
    chars: kanaIn(kana),
    passAccuracy: Number(passAccuracy),
  }),
  kana_stroke: ({ columns }, { locale }): ToldBlock<'KanaStrokeBlock'> => {
    const chars = kanaIn(columns[0]);
    return { chars, caption: `${strokeOrder[locale]}: ${chars.join(' ')}` };
  },
  speaking: ({ columns }, page): ToldBlock<'SpeakingBlock'> => ({
    mode: 'word',
    caption: wordsOfLesson[page.locale],
    items: itemsIn(columns[0])
      .map(wordNamed)
      .map((word): ToldItem<'SpeakingBlock', 'items'> => ({
        itemKey: word.writing,
        referenceKana: word.kana,
        display: page.word(word).japanese,
        meaning: page.meaning(word),
      })),
  }),
  kanji_card: ({ columns }, page): ToldBlock<'KanjiCardBlock'> => ({
    cards: Array.from(columns[0] ?? '').flatMap((one) => {
      const kanji = kanjiByName.get(one);
      return kanji ? [cardOf(kanji, page)] : [];
    }),
  }),
  reading_drill: ({ columns }, page): ToldBlock<'ReadingDrillBlock'> => ({
    items: itemsIn(columns[0]).map((name): ToldItem<'ReadingDrillBlock', 'items'> => {
      const word = wordNamed(name);
      const segments = segmentsOf(word, page);
      return {
        id: String(word.id),
        segments,
        meaning: page.meaning(word),
        tier: tierOf(word, page),
      };
    }),
  }),
};

const wordsOfLesson = both('Words from this lesson', 'Kata dari pelajaran ini');
const strokeOrder = both('Stroke order', 'Urutan goresan');

/** One after the other, or parted by blanks where some have two letters. What no chart has is left out. */
export function kanaIn(text = ''): readonly string[] {
  const kana = text.includes(' ') ? text.split(' ') : Array.from(text);
  return kana.filter((one) => kanaByChar().has(one));
}

type KanjiCard = LessonBlockOf<'KanjiCardBlock'>['cards'][number];
type ToldReading = Told<KanjiCard['yomi'][number], 'kind'>;

/** As a text: a pair of languages would always be shown in Indonesian. */
const cardOf = (
  { kanji, strokes, onReadings, kunReadings, meanings }: Kanji,
  page: Page,
): Told<KanjiCard> => ({
  char: kanji,
  meaning: page.meaning({ meanings }),
  strokes,
  yomi: [
    ...onReadings.map((kana): ToldReading => ({ kana, kind: 'on' })),
    ...kunReadings.map((reading): ToldReading => {
      const [kana, okurigana] = reading.split('.');
      return { kana, okurigana, kind: 'kun' };
    }),
  ],
});

/** A word in kana is neither a single kanji nor made of several. */
function tierOf(word: Word, page: Page): string {
  const kanji = Array.from(page.word(word).japanese).filter(containsKanji);
  return ['bonus', 'single'][kanji.length] ?? 'compound';
}

/** As in 今日: neither of its kanji is read きょ or う anywhere else. */
const readAsAWhole = new Set(
  '今日 明日 昨日 今朝 今年 一日 二十日 大人 一人 二人 二十歳 時計 眼鏡 部屋 八百屋 果物 上手 下手 風邪 友達 お父さん お母さん お兄さん お姉さん'.split(
    ' ',
  ),
);

function segmentsOf(word: Word, page: Page): Told<ReadingDrillItem['segments']> {
  const { japanese, reading } = page.word(word);
  if (reading === null) return [{ jp: japanese }];
  const special = readAsAWhole.has(word.writing);
  return alignReading(japanese, reading).map(
    ({ text, reading: kana }): Told<ReadingDrillItem['segments'][number]> =>
      kana ? { jp: text, kana, special, carrier: !page.knows(text) } : { jp: text },
  );
}
