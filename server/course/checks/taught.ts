import { containsKanji, isKanaOnly } from '../../../src/core/text/kana';
import { inKana, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { words, type Word } from '../../content/words';
import { tokensOf, type Token } from '../../japanese/tokenizer';
import type { Lesson, Unit } from '../outline';
import { cardsOfStep } from '../teaching';
import { setPhrases, usesOf } from './grammar-uses';

const wordsById = new Map(words.map((word) => [word.id, word]));

/** People in the scenes, what set phrases hold, and a place that the tokenizer takes for a surname. */
const free = ['サリ', 'ケン', 'くださる', 'ください', '思う', '木の下'];

/** Letters that no kana chart has, by the lesson that explains them. */
const uncharted: { readonly [slug: string]: string } = {
  'cake-and-cocoa': 'ー',
  'the-silent-beat': 'っ',
  'my-name-in-katakana': 'ッァィゥェォ',
};

/** What a learner has met by the end of a lesson, and so can read. */
export class Taught {
  private readonly kana = new Set('～');
  private readonly words = new Set<number>();
  /** As the tokenizer cuts and lists the words. */
  private readonly tokens = new Set(free);
  /** Words that are put behind others: 時, 人. */
  private readonly endings = new Set(['半']);
  private readonly lessons = new Set<string>();
  private isFoundation = true;

  learn(lesson: Lesson): void {
    this.isFoundation = lesson.kanji === null;
    this.lessons.add(lesson.code);
    for (const [step] of lesson.steps.entries()) {
      for (const { kind, id, identity } of cardsOfStep(lesson, step)) {
        if (kind === 'kana') for (const letter of id) this.kana.add(letter);
        const word = wordsById.get(Number(identity.wordId));
        if (word) this.learnWord(word);
      }
    }
    for (const letter of uncharted[lesson.slug] ?? '') this.kana.add(letter);
  }

  /** The words that follow as cards. */
  finish(unit: Unit): void {
    unit.words.forEach((word) => this.learnWord(word));
  }

  knowsWord = ({ id }: Word): boolean => this.words.has(id);

  meet(name: string): void {
    this.tokens.add(name);
  }

  /** What is wrong with a word or a piece of Japanese within an explanation. */
  faultsInPiece(text: AnnotatedText): readonly string[] {
    const kana = inKana(text);
    if (containsKanji(kana)) return [`kanji without a reading: ${text}`];
    const early = Array.from(kana).filter((one) => isKanaOnly(one) && !this.kana.has(one));
    return this.isFoundation && early.length > 0
      ? [`kana not taught yet: ${early.join('')} in ${text}`]
      : [];
  }

  faultsInSentence(text: AnnotatedText): readonly string[] {
    const sentence = withoutReadings(text);
    const faults = [...this.faultsInPiece(text)];
    const unknown = contentWords(sentence).filter((token) => !this.knows(token));
    // Kana alone are mostly endings that the tokenizer has cut off.
    if (unknown.some(({ surface }) => !/^[ぁ-ん]+$/.test(surface))) {
      const names = unknown.map(({ surface }) => surface).join(' ');
      faults.push(`words not taught yet: ${names} in ${sentence}`);
    }
    if (this.isFoundation) return faults;
    const early = usesOf(sentence).filter(({ lesson }) => !this.lessons.has(lesson));
    return [...faults, ...early.map(({ use, lesson }) => `${use} comes in ${lesson}: ${sentence}`)];
  }

  learnWord({ id, writing, kana, wordClass }: Word): void {
    this.words.add(id);
    const [bare, read] = [writing, kana].map((form) => form.replace('～', ''));
    if (!bare || !read) return;
    if (writing.startsWith('～')) this.endings.add(bare);
    for (const form of [bare, read, stemOf(bare, wordClass)]) {
      this.tokens.add(form);
      for (const { surface, baseForm } of tokensOf(form)) this.tokens.add(surface).add(baseForm);
    }
  }

  private knows({ surface, baseForm }: Token): boolean {
    return this.knowsName(baseForm) || this.knowsName(surface);
  }

  private knowsName(name: string): boolean {
    if (this.tokens.has(name)) return true;
    const isCompound = name.length > 1 && this.endings.has(name.slice(-1));
    return isCompound && (name.startsWith('日本') || this.knowsName(name.slice(0, -1)));
  }
}

/** Of 泳ぐ it is 泳ぎ, which also stands as a word of its own. */
function stemOf(verb: string, wordClass: Word['wordClass']): string {
  const last = 'うくぐすつぬぶむる'.indexOf(verb.slice(-1));
  if (wordClass === 'v1') return verb.slice(0, -1);
  return wordClass === 'v5' ? verb.slice(0, -1) + 'いきぎしちにびみり'.charAt(last) : verb;
}

const withoutContent = /^(助詞|助動詞|記号|フィラー|感動詞|接頭詞|その他)$/;

function contentWords(sentence: string): readonly Token[] {
  const plain = sentence.replace(setPhrases, '').replace(/(では|じゃ)ありません/g, 'です');
  return tokensOf(plain).filter(
    ({ surface, partOfSpeech, partOfSpeechSubcategory1 }) =>
      !withoutContent.test(partOfSpeech) &&
      !['固有名詞', '非自立'].includes(partOfSpeechSubcategory1) &&
      /[ぁ-んァ-ヶ\p{Script=Han}]/u.test(surface),
  );
}
