import { randomUUID } from 'node:crypto';

import { longestWay } from '../../../src/core/data/sync/push-protocol';
import type { UiLocale } from '../../../src/core/models/account';
import { shuffled } from '../../../src/core/practice/shuffled';
import { isoText, type Time } from '../../../src/core/records/time';
import { utcDayWindow } from '../../../src/core/records/utc-day';
import { answerHash } from '../../../src/core/text/answer-hash';
import { romajiOf } from '../../../src/core/text/romaji-of';
import type {
  CardRarity,
  CardResolution,
  CardStatus,
  ClaimAnswerResult,
  ClaimCard,
  ClaimChoice,
  ClaimedWord,
  DailyClaimToday,
} from '../../../src/features/daily-claim/data/daily-claim-replies';
import type { Word } from '../../content/words';
import { wordChoices } from '../../practice/questions';
import type { Told } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';
import { wordOf } from '../../study/card-books/word-cards';
import { isNewWord, keepWord, reviewWord } from '../../study/collect-word';
import { firstLevelOf, newCardOrder } from '../../study/new-card-order';
import type { Study } from '../../study/study';

/** The words of a day. */
const quota = 5;
const attempts = 2;
/** For a right answer at the first and at the second try. */
const xpOfTry = [8, 4];
const bonusXp = 10;
/** From so many of the words that come next, so that no two learners open the same pack. */
const drawnFrom = 30;

interface Card {
  readonly cardId: number;
  readonly wordId: number;
  /** The words whose meanings are offered. */
  readonly choices: readonly number[];
  readonly nonce: string;
  wrongAttempts: number;
  status: CardStatus;
}

interface Pack {
  readonly packId: number;
  /** The begin of the day that it belongs to. */
  readonly day: number;
  readonly cards: readonly Card[];
  completedAt: string | null;
}

const xpOf = ({ wrongAttempts }: Card): number => xpOfTry[wrongAttempts] ?? 0;

interface Choice {
  readonly cardId: number | null;
  readonly senseId: number | null;
  readonly madeAt: Time;
}

interface Stored {
  pack: Pack | null;
  /** Those of other days, whose answers may still be on their way. Older files have none. */
  earlier?: readonly Pack[];
  cards: number;
}

/** One pack of new words a day. What is not answered by midnight UTC comes back in the next one. */
export class DailyPacks {
  private readonly stored: Stored;

  constructor(
    world: World,
    private readonly learner: Learner,
    private readonly study: Study,
  ) {
    this.stored = world.part(learner, 'dailyClaim', () => ({ pack: null, cards: 0 }));
  }

  /** How many there still are to open or to finish today. */
  get left(): number {
    const pack = this.packOfToday;
    return (pack ? !pack.completedAt : this.newWords.length > 0) ? 1 : 0;
  }

  today(locale: UiLocale): Told<DailyClaimToday> {
    const pack = this.packOfToday;
    const settled = pack?.cards.filter(({ status }) => status !== 'sealed') ?? [];
    const supply = this.newWords.length;
    return {
      nextResetAt: isoText(utcDayWindow(Date.now()).end),
      quota,
      claimedToday: settled.length,
      remaining: pack ? 0 : Math.min(quota, supply),
      exhausted: supply === 0 && this.left === 0,
      pack: pack && {
        packId: pack.packId,
        seq: 1,
        size: pack.cards.length,
        cards: pack.cards.map((card) => shown(card, locale)),
        completedAt: pack.completedAt,
        xpEarned: settled.reduce((sum, card) => sum + xpOf(card), 0),
      },
      claimedWords: settled.map(({ wordId }): Told<ClaimedWord, 'jlptLevel'> => {
        const { writing: expression, meaning, jlptLevel } = textsOf(wordId, locale);
        return { wordId, expression, meaning, rarity: rarityOf(wordId), jlptLevel };
      }),
    };
  }

  /** False when the day has no pack left. One that is open stays as it is. */
  open(): boolean {
    if (this.left === 0) return false;
    if (this.packOfToday) return true;
    const { pack: last, earlier = [] } = this.stored;
    const unanswered = last?.cards.map(({ wordId }) => wordId) ?? [];
    const next = this.newWords;
    const drawn = new Set([
      ...next.filter(({ id }) => unanswered.includes(id)),
      ...shuffled(next.slice(0, drawnFrom)),
    ]);
    const cards = [...drawn].slice(0, quota).map((word) => this.newCard(word));
    const { start: day } = utcDayWindow(Date.now());
    const others = last ? [...earlier, last] : earlier;
    this.stored.earlier = others.filter((one) => one.day > day - longestWay);
    this.stored.pack = { packId: cards[0]?.cardId ?? 0, day, cards, completedAt: null };
    return true;
  }

  /** Gives a status where there is nothing to answer: no such choice or card, or one that is settled. */
  answer(
    { cardId, senseId, madeAt: at }: Choice,
    locale: UiLocale,
  ): Told<ClaimAnswerResult, 'attemptsLeft'> | 400 | 404 | 409 {
    const pack = this.packOf(at);
    const card = pack?.cards.find((one) => one.cardId === cardId);
    if (!pack || !card) return 404;
    if (card.status !== 'sealed') return 409;
    if (senseId === null || !card.choices.includes(senseId)) return 400;
    const correct = senseId === card.wordId;
    if (!correct) card.wrongAttempts++;
    const attemptsLeft = attempts - card.wrongAttempts;
    if (!correct && attemptsLeft > 0) return { correct, attemptsLeft };
    card.status = correct ? 'claimed' : 'revealed';
    return { correct, attemptsLeft, ...this.settle(pack, card, at, locale) };
  }

  private settle(pack: Pack, card: Card, at: Time, locale: UiLocale): Told<ClaimAnswerResult> {
    const { wordId, status } = card;
    const xpEarned = xpOf(card);
    const grade = card.wrongAttempts === 0 ? 'good' : 'hard';
    const collected = keepWord(this.study, wordId, grade, at);
    if (!collected && status === 'claimed') reviewWord(this.study, wordId, at);
    const isComplete = pack.cards.every((one) => one.status !== 'sealed');
    const { progress } = this.study;
    progress.report({ xpEarned: xpEarned + (isComplete ? bonusXp : 0) }, at);
    const { meaning } = textsOf(wordId, locale);
    const resolved: Told<CardResolution> = {
      status,
      correctSenseId: wordId,
      meaning,
      xpEarned,
      collected,
    };
    if (!isComplete) return { resolved };
    pack.completedAt = isoText(at);
    const claimed = pack.cards.filter((one) => one.status === 'claimed').length;
    const { current, longest } = progress.streak;
    const accuracy = claimed / pack.cards.length;
    return { resolved, packComplete: { bonusXp, accuracy, streak: { current, longest } } };
  }

  private get packOfToday(): Pack | null {
    return this.packOf(Date.now());
  }

  private packOf(time: Time): Pack | null {
    const { pack, earlier = [] } = this.stored;
    const { start } = utcDayWindow(time);
    return [pack, ...earlier].find((one) => one?.day === start) ?? null;
  }

  /** In the order in which they come to the learner. */
  private get newWords(): readonly Word[] {
    return newCardOrder(this.study, firstLevelOf(this.learner))
      .flatMap(({ identity }) => wordOf(identity) ?? [])
      .filter(({ id }) => isNewWord(this.study, id));
  }

  private newCard(word: Word): Card {
    return {
      cardId: ++this.stored.cards,
      wordId: word.id,
      choices: wordChoices(word).choices.map(({ id }) => id),
      nonce: randomUUID(),
      wrongAttempts: 0,
      status: 'sealed',
    };
  }
}

/** One word in ten is rare: the same ones for everybody. */
const rarityOf = (wordId: number): CardRarity =>
  wordId % 10 === 0 ? 'rare' : wordId % 10 < 4 ? 'uncommon' : 'common';

function textsOf(wordId: number, locale: UiLocale) {
  const { writing = '', kana = '', level = 'N5', meanings } = wordOf({ wordId }) ?? {};
  const meaning = meanings?.[locale].slice(0, 3).join(', ') ?? '';
  return { writing, kana, meaning, jlptLevel: level };
}

/** With a hash of the answer, so that the device can judge a choice at once. */
function shown({ choices, ...card }: Card, locale: UiLocale): Told<ClaimCard> {
  const { cardId, wordId, nonce, status, wrongAttempts } = card;
  const { writing, kana, meaning, jlptLevel } = textsOf(wordId, locale);
  return {
    cardId,
    wordId,
    expression: writing,
    kana,
    romaji: romajiOf(kana),
    jlptLevel,
    rarity: rarityOf(wordId),
    status,
    wrongAttempts,
    nonce,
    correctToken: answerHash(nonce, String(wordId)),
    choices: choices.map((senseId): Told<ClaimChoice> => ({
      senseId,
      text: textsOf(senseId, locale).meaning,
    })),
    meaning: status === 'sealed' ? null : meaning,
  };
}
