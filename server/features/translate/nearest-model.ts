import { plainRomaji, romajiToKana } from '../../../src/core/text/romaji';
import { withoutReadings, type AnnotatedText } from '../../content/text-tables';
import type { Translation } from '../../course/translations';
import { amongFriends, asShortAs } from './among-friends';
import { hasPlainSentence, hasPoliteSentence, plainly } from './plain-style';
import { isSaid, rules, saidAlike, type ReadyRule } from './said-alike';
import { sharedWords } from './shared-words';

/** A sentence as it can be said, and the parts of it that may be said otherwise. */
export type ModelAnswer = Pick<Translation, 'japanese' | 'others'> & Partial<Translation>;

export interface NearestModel {
  /** In the words and the style of the answer. */
  readonly said: AnnotatedText;
  /** The sentences that the answer says rightly, but as to a friend, as one says them to others. */
  readonly polite: readonly AnnotatedText[];
}

/** Goes from the model to what the answer says, as long as each step is right and brings it nearer. */
export function nearestModel(answer: string, model: ModelAnswer): NearestModel {
  const { others, isToTeacher = false } = model;
  const heard = inJapanese(answer);
  const japanese = withSubject(answer, model);
  const plain = isToTeacher ? new Set<number>() : plainSentences(answer, japanese);
  const inStyle = styled(heard, plain);
  const polite = new Search(answer, japanese, inStyle);
  for (const [part = '', ...instead] of others) {
    // Who has said 会社 means no オフィス, and gets no credit for it.
    const isOther = (other: string) =>
      !isSaid(heard, '', part) || withoutReadings(other).includes(withoutReadings(part));
    polite.consider(instead.filter(isOther).map((other) => polite.nearest.replace(part, other)));
  }
  polite.follow(rules);
  if (/[んの]です/.test(heard)) polite.consider([explained(polite.nearest)]);
  const said = new Search(answer, inStyle(polite.nearest));
  if (plain.size > 0) said.follow(amongFriends);
  const sentences = sentencesOf(polite.nearest);
  return {
    said: said.nearest,
    polite: said.likeness === 1 ? sentences.filter((_, at) => plain.has(at)) : [],
  };
}

/** 住んでいるんです for 住んでいます. */
const explained = (text: AnnotatedText): AnnotatedText =>
  plainly(text)
    .replace(/(?<!ん)だ。/g, 'なんです。')
    .replace(/(?<!です)。/g, 'んです。');

class Search {
  likeness: number;
  private readonly heard: string;

  constructor(
    private readonly answer: string,
    public nearest: AnnotatedText,
    private readonly inStyle = (text: AnnotatedText) => text,
  ) {
    this.likeness = likenessOf(answer, inStyle(nearest));
    this.heard = inJapanese(answer);
  }

  follow(all: readonly ReadyRule[]): void {
    for (const rule of all) {
      // It may hold in several places, each for itself.
      for (let times = 0; times < 4; times++) {
        if (!this.consider(saidAlike(rule, this.nearest, this.heard))) break;
      }
    }
  }

  /** Whether one of them is nearer. */
  consider(variants: readonly AnnotatedText[]): boolean {
    const before = this.likeness;
    for (const varied of this.likeness < 1 ? variants : []) {
      const likeness = likenessOf(this.answer, this.inStyle(varied));
      if (likeness > this.likeness) [this.nearest, this.likeness] = [varied, likeness];
    }
    return this.likeness > before;
  }
}

/** Some type all of it in romaji. */
const inJapanese = (answer: string): string =>
  /[ぁ-ー\p{Script=Han}]/u.test(answer)
    ? answer
    : romajiToKana(plainRomaji(answer), { complete: true });

const likenessOf = (answer: string, text: AnnotatedText) => sharedWords(text, answer).likeness;

const sentencesOf = (text: AnnotatedText) => text.split(/(?<=[。？])/);

const styled = (heard: string, plain: ReadonlySet<number>) => (text: AnnotatedText) =>
  sentencesOf(text)
    .map((sentence, at) => (plain.has(at) ? asShortAs(heard, plainly(sentence)) : sentence))
    .join('');

/** Those that the answer says as to a friend. */
function plainSentences(answer: string, model: AnnotatedText): ReadonlySet<number> {
  // Other words may make one more of them.
  const places = [...sentencesOf(model), ''].map((_, at) => at);
  const heard = inJapanese(answer);
  if (!hasPlainSentence(heard)) return new Set();
  if (!hasPoliteSentence(heard)) return new Set(places);
  const likeness = (...plain: number[]) => likenessOf(answer, styled(heard, new Set(plain))(model));
  return new Set(places.filter((at) => likeness(at) > likeness()));
}

/** Who is left out in the model is known from the sentence before. 私は would be somebody else. */
const withSubject = (answer: string, { japanese, source }: ModelAnswer): AnnotatedText =>
  source &&
  !/\b(?:I|my|me|we|us|our)\b/i.test(source.en) &&
  /(?:私|僕|俺|わたし|ぼく|おれ)[はが]/.test(answer)
    ? `彼[かれ]は${japanese}`
    : japanese;
