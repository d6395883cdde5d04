import type { SpokenWord } from '../../japanese/spoken-words';
import { endsPhrase, endsSentence, soundIn } from './word-order';

/**
 * The words with which an answer ends where the reference goes on, and so says something else: です in 傘です
 * for 傘じゃないです, or 終わりました for 終わりましたか.
 */
export function earlyEnds(
  given: readonly SpokenWord[],
  wanted: readonly SpokenWord[],
): ReadonlySet<SpokenWord> {
  const theirs = clausesOf(wanted);
  const early = clausesOf(given).filter((clause) => {
    const alike = theirs.filter(({ sounds }) => sounds.includes(clause.core));
    const [nearest] = alike.toSorted((a, b) => unlike(a, clause) - unlike(b, clause));
    return nearest && goesOn(nearest, clause);
  });
  return new Set(early.flatMap(({ words }) => words.slice(-1)));
}

/** Words up to a full stop or to a が or から, or with a なくて. */
interface Clause {
  readonly words: readonly SpokenWord[];
  readonly sounds: readonly string[];
  /** The last word that does more than to be polite: 傘 in 傘です. */
  readonly core: string;
}

function clausesOf(words: readonly SpokenWord[]): readonly Clause[] {
  const clauses: SpokenWord[][] = [[]];
  for (const word of words) {
    if (endsSentence(word) || isConjunction(word)) clauses.push([]);
    else if (!word.isPunctuation && !endsPhrase.test(word.text)) clauses.at(-1)?.push(word);
    if (word.text === 'なくて') clauses.push([]);
  }
  return clauses.map((clause) => {
    const sounds = clause.map(soundIn);
    return { words: clause, sounds, core: sounds.findLast(saysMore) ?? '' };
  });
}

/** Without kanji, the と of と思います passes for one, too. */
const isConjunction = ({ text, token }: SpokenWord) =>
  token.partOfSpeechSubcategory1 === '接続助詞' && text !== 'と';

const saysMore = (sound: string) => !/^(?:desu|da|deshita|datta|na|n|no)$/.test(sound);

/** How many words only one of them has. */
const unlike = ({ sounds }: Clause, { sounds: others }: Clause): number =>
  sounds.filter((sound) => !others.includes(sound)).length +
  others.filter((sound) => !sounds.includes(sound)).length;

/** Whether more is said of what the clause ends with, as a verb or with です. A noun alone may lack its verb. */
function goesOn({ words, sounds, core }: Clause, clause: Clause): boolean {
  const at = sounds.lastIndexOf(clause.core);
  const isPredicate =
    clause.sounds.at(-1) !== clause.core ||
    ['動詞', '形容詞'].includes(words[at]?.token.partOfSpeech ?? '') ||
    /^(?:では?|じゃ)$/.test(words[at + 1]?.text ?? '');
  return isPredicate && at < sounds.lastIndexOf(core) && !clause.sounds.includes(core);
}
