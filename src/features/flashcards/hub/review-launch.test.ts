/*
 * Checks which decks can start a session, what request a link turns into, and how the wait for the
 * next review is worded. The link table and the allowance tests share one hub or copies of it, so
 * changing a count there can shift several expectations at once.
 */
import { expect, test } from 'vitest';

import { NewCardAllowance } from '../types';
import { DeckCounts, FlashcardHub } from './flashcard-hub';
import { nextReviewText } from './next-review-text';
import { hasCardsFor, launchFromLink, scheduledLaunchFor } from './review-launch';

const counts = (due: number, newAvailable: number) =>
  new DeckCounts({ due, newAvailable, total: 50 });
const hub = new FlashcardHub({
  decks: new Map([
    ['words', counts(0, 5)],
    ['kana', counts(3, 0)],
    ['reverse', counts(7, 0)],
    ['grammar', counts(0, 0)],
  ]),
  newCardAllowance: new NewCardAllowance({ perDay: 20, remainingToday: 4, resetsAt: 0 }),
});
/**
 * Same counts, but no new word card may come in today: words, with 5 new and none due, has nothing
 * left to offer.
 */
const spent = hub.copy({
  newCardAllowance: new NewCardAllowance({ perDay: 20, remainingToday: 0, resetsAt: 0 }),
});

test.each([
  ['deck=kana', { deck: 'kana', leadCardKey: null }],
  ['deck=words', { deck: 'words' }],
  ['deck=all', { deck: 'all' }],
  ['deck=grammar', null],
  ['deck=everything', null],
  ['', null],
  ['lead=word:15:en_to_jp&deck=kana', { deck: 'all', leadCardKey: '15:en_to_jp' }],
  ['lead=word:0:jp_to_en', null],
  ['lead=kana:1:jp_to_en', null],
])('the link ?%s starts %j', (query, expected) => {
  // The lead is tried before the deck, so word:15:en_to_jp with deck=kana starts all. Word id 0 is
  // refused, and with no deck to fall back on the result is null.
  const launch = launchFromLink(new URLSearchParams(query), hub);
  if (expected) expect(launch).toMatchObject(expected);
  else expect(launch).toBeNull();
});

test('grammar has new cards of its own', () => {
  const decks = new Map([['grammar', counts(0, 5)]] as const);
  // The word allowance of 4 is not passed on for grammar, so 5 new grammar cards do not count
  // here.
  expect(hasCardsFor(hub.copy({ decks }), 'grammar')).toBe(false);
  const grammarAllowance = new NewCardAllowance({ perDay: 5, remainingToday: 2, resetsAt: 0 });
  const withGrammar = spent.copy({ decks, grammarAllowance });
  expect([hasCardsFor(withGrammar, 'grammar'), hasCardsFor(withGrammar, 'words')]).toEqual([
    true,
    false,
  ]);
  expect(scheduledLaunchFor(withGrammar, 'words').grammarAllowance).toBeNull();
});

test('new cards alone are worth a session as long as some may come in today', () => {
  expect(hasCardsFor(spent, 'words')).toBe(false);
  expect(hasCardsFor(spent, 'all')).toBe(true);
});

// Waits round down, but not below one minute: 1 s gives 1 min, and 59 min 59 s stays at 59 min.
test.each([
  [-1, 'Reviews are ready now'],
  [1000, 'Next review in 1 min'],
  [59 * 60_000 + 59_000, 'Next review in 59 min'],
  [60 * 60_000, 'Next review in 1 h'],
  [24 * 3_600_000, 'Next review in 1 d'],
])('after %i ms: %s', (wait, text) => expect(nextReviewText(wait).en).toBe(text));
