import { numberAtStart } from '../numbers';
import type { TextWord } from '../text-words';
import { isNaAdjective, isName, isSign, isVerb, namesOf } from './word-kinds';

/** A word that goes with another one, by all its names, and what ties it to that: 電気, を. */
export interface Companion {
  /** The most telling first. The last may be `～`, which is any word right before the verb. */
  readonly names: readonly string[];
  /**
   * が, を, に …, は for a topic, く for 寒く and 静かに, な for what is described, - for what stands right before. Empty
   * where nothing stands between.
   */
  readonly particle: string;
}

/** How many words before the verb a companion may stand, also in a text without signs. */
export const farthest = 20;

/**
 * Whatever it is, by its own names and by those it has with its neighbours: 足りない, and ない～に around the ため of
 * 足りないために.
 */
export function rightBefore(words: readonly TextWord[], at: number): Companion {
  const [leaning, before, behind] = [words[at - 2], words[at - 1], words[at + 1]];
  if (!before || isSign(before)) return { names: [], particle: '-' };
  const { text, baseForm, partOfSpeech } = before;
  const next = behind?.text ?? '。';
  const around = [`${leaning?.text}${text}`, `${text}～${next}`, `～${next}`];
  const kind = isVerb(before) ? ['～'] : partOfSpeech === '形容詞' ? ['adjectives'] : [];
  return { names: [...around, text, baseForm, ...kind], particle: '-' };
}

/** The nouns of a part of a sentence with their particles, the nearest to its end first. */
export function companionsIn(
  words: readonly TextWord[],
  start: number,
  end: number,
): readonly Companion[] {
  const found: Companion[] = [];
  let particles = '';
  let title: readonly string[] = [];
  for (const word of words.slice(start, end).reverse()) {
    if (word.partOfSpeech === '助詞') {
      particles = word.text + particles;
      continue;
    }
    // 歯医者さんに goes with a verb as 歯医者に does.
    if (/^(さん|ちゃん|様)$/.test(word.text)) {
      title = namesOf(word);
      continue;
    }
    const particle = particleIn(particles, word);
    // Of 母の電話に出る only the last goes with the verb, but in 電気のついた部屋 the 電気 does.
    const isOwner = particle === 'の' && found.length > 0;
    // 三日ほど and 一時間半ほど, but in 一日ゲームばかり the days are not meant.
    const isBeside =
      words[end - 1] === word || (words[end - 1]?.text === '半' && words[end - 2] === word);
    const isAmount = numberAtStart(word.text) !== '' && !/^何(か|も|でも)$/.test(word.text);
    const counted = isBeside && isAmount ? ['counted'] : [];
    const names = [...namesOf(word), ...title, ...counted];
    if (isName(word) && !isOwner) found.push({ names, particle });
    title = [];
    particles = word.text === '、' ? '、' : '';
  }
  return found;
}

function particleIn(particles: string, word: TextWord): string {
  const { text, partOfSpeech } = word;
  if (partOfSpeech === '形容詞' && particles === '') return text.endsWith('く') ? 'く' : '';
  const [, particle = ''] =
    /^(?:だけ|しか|ばかり)?(から|まで|より|って|でも|[がをにへともかはの、]|で)/.exec(particles) ??
    [];
  if (particle === 'に' && isNaAdjective(word)) return 'く';
  return { へ: 'に', も: 'は', って: 'は', '、': 'は' }[particle] ?? particle;
}

export function startOfClause(words: readonly TextWord[], at: number): number {
  let start = at;
  const first = Math.max(0, at - farthest);
  while (start > first && !endsClause(words[start - 1], words[start])) start--;
  return start;
}

function endsClause(word: TextWord | undefined, next: TextWord | undefined): boolean {
  if (!word || isVerb(word) || isSign(word)) return true;
  const { text, partOfSpeech } = word;
  // 寒いので ends one, and neither 寒い朝 nor 寒さが.
  if ((partOfSpeech === '形容詞' && !text.endsWith('さ')) || text === 'な')
    return (next?.partOfSpeech.startsWith('助') && next.text !== 'もの') ?? false;
  return ['助動詞', '接続詞'].includes(partOfSpeech) && text !== 'よう';
}
