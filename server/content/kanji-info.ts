import type { UiLocale } from '../../src/core/models/account';
import type { KanjiInfo } from '../../src/features/dictionary/data/kanji-info';
import type { Told } from '../shared/reply';
import { levels } from './dictionary';
import { kanjiInIndonesian } from './indonesian';
import type { ListedKanji } from './jisho';
import { kanjiByName } from './kanji';

/** A kanji as the application shows it; our own words for those of the first level. */
export function kanjiInfo(listed: ListedKanji, locale: UiLocale): Told<KanjiInfo> {
  const taught = kanjiByName.get(listed.kanji);
  return {
    char: listed.kanji,
    strokes: listed.strokes,
    meanings: taught?.meanings[locale] ?? meaningsOf(listed, locale),
    onYomi: readings(listed.onReadings),
    kunYomi: readings(listed.kunReadings),
    radicals: [listed.radical],
    grade: gradeOf(listed.grade),
    freqRank: listed.frequency || null,
    jlptLevel: levels.find((level) => listed.level.startsWith(level)) ?? null,
  };
}

const meaningsOf = ({ kanji, meaning }: ListedKanji, locale: UiLocale): readonly string[] =>
  (locale === 'id' && kanjiInIndonesian().get(kanji)) || meaning.split(';');

const readings = (text: string): readonly string[] =>
  text
    .replaceAll('*', '')
    .split('、')
    .filter((reading) => reading !== '');

/** The years at school are counted on, as Indonesian schools do. */
function gradeOf(text: string): number | null {
  const [, year, school] = /\((\d).* of (primary|junior high) school\)/.exec(text) ?? [];
  if (!year) return text.includes('(high school)') ? 10 : null;
  return Number(year) + (school === 'primary' ? 0 : 6);
}
