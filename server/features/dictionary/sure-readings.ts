import { containsKanji, katakanaToHiragana } from '../../../src/core/text/kana';
import { alignReading } from '../../../src/core/text/ruby';
import { piecesOf, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { wordsByName } from '../../japanese/dictionary-entries';
import { anyTokensOf, type Token } from '../../japanese/tokenizer';

/**
 * The package has guessed the readings of its sentences, and errs: 間[ま] where it is あいだ. Sure is one whose
 * words are all read in one way only, or as we teach them, and have just that above them.
 */
export async function areReadingsSure(text: AnnotatedText): Promise<boolean> {
  if (mistaken.test(text)) return false;
  const tokens = anyTokensOf(withoutReadings(text)).filter(({ surface }) => containsKanji(surface));
  const sure = (await Promise.all(tokens.map(sureReadingsOf))).flat();
  return (
    !sure.includes(null) &&
    piecesOf(text).every(
      ({ text: kanji, reading }) => !reading || sure.includes(`${kanji}[${reading}]`),
    )
  );
}

/** What looks alike, but is hardly ever read so: 行って as おこなって, or 市場 as いちば. */
const mistaken =
  /行\[おこな\]っ|降\[お\]り|通\[とお\]っ|市場\[いちば\]|辛\[から\]|開\[ひら\]いた口/;

/** As in 食[た] for 食べました. Null where a word may be read in several ways. */
async function sureReadingsOf(token: Token): Promise<readonly (string | null)[]> {
  const { surface, baseForm } = token;
  const words = await wordsByName();
  const named = [baseForm, `～${baseForm}`].flatMap(
    (name) => words.get(name)?.filter(({ writing }) => writing === name) ?? [],
  );
  // What the dictionary lacks, such as a name, is hardly read otherwise if it is long.
  if (named.length === 0) return surface.length > 1 ? pairsOf(surface, token.reading) : [null];
  const taught = named.filter((word) => word.taught);
  const [first = [], ...others] = (taught.length > 0 ? taught : named).map(({ readings }) =>
    readings.map((kana) => kana.replace('～', '')),
  );
  const common = first.filter((kana) => others.every((readings) => readings.includes(kana)));
  return common.length > 0 ? common.flatMap((kana) => pairsOf(baseForm, kana)) : [null];
}

const pairsOf = (writing: string, kana: string): readonly string[] =>
  alignReading(writing, katakanaToHiragana(kana)).flatMap(({ text, reading }) =>
    reading ? [`${text}[${reading}]`] : [],
  );
