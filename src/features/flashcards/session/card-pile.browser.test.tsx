import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { wordCard } from '../../../core/data/stores/test-cards';
import type { CardRow } from '../../../core/data/tables/schema';
import { MemoryStorage } from '../../../core/platform/memory-storage';
import { Prefs, prefsProvider } from '../../../core/platform/prefs';
import { speechSynthesizerProvider } from '../../../core/platform/speech-synthesizer';
import { preferences } from '../../../core/preferences/definitions';
import { RouterScope } from '../../../core/router/context';
import { Router } from '../../../core/router/router';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { ProviderScope } from '../../../core/state/react';
import { WordCardContent } from '../kinds/word-card';
import type { StudyCard } from '../types';
import { CardPile } from './card-pile';
import { ReviewSessionState } from './review-session-state';
import { cardGraded } from './session-steps';

const cardOf = (expression: string, wordId: number): StudyCard => ({
  card: wordCard(wordId) as CardRow,
  content: new WordCardContent({
    wordId,
    expression,
    kana: expression,
    direction: 'jp_to_en',
    romaji: '',
    jlptLevel: 'n5',
    meanings: [],
    partOfSpeech: [],
  }),
});

const revealed = (state: ReviewSessionState) =>
  state.copy({ isRevealed: true, leaving: null, next: { index: state.index + 1, notice: null } });

interface Heard {
  readonly text: string;
  readonly stopped: AbortSignal;
}

async function show(isHeardFirst: boolean) {
  const heard: Heard[] = [];
  const prefs = new Prefs(new MemoryStorage());
  prefs.write(preferences.audioRecall.storageKey, isHeardFirst ? 'on' : 'off');
  const container = new Container([
    override(prefsProvider, () => prefs),
    override(speechSynthesizerProvider, () => ({
      speak(text, _, stopped) {
        heard.push({ text, stopped });
        return new Promise<boolean>(() => {});
      },
    })),
  ]);
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, '/');
  const pileOf = (state: ReviewSessionState) => (
    <ProviderScope container={container}>
      <RouterScope router={router}>
        <CardPile state={state} onReveal={() => {}} onSwipe={null} />
      </RouterScope>
    </ProviderScope>
  );
  let state = new ReviewSessionState({ queue: ['みず', 'ひ', 'き'].map(cardOf) });
  const screen = await render(pileOf(state));
  return {
    heard,
    reveal: () => screen.rerender(pileOf((state = revealed(state)))),
    grade() {
      const next = { index: state.index + 1, notice: null };
      return screen.rerender(pileOf((state = cardGraded(state, 'good', next))));
    },
    /** Nothing is known to lie below the card yet. */
    gradeLast: () => screen.rerender(pileOf((state = state.copy({ leaving: state.index })))),
    leaving: () => screen.container.querySelector('[data-place=leaving]'),
    reachable: () =>
      Array.from(screen.container.querySelectorAll('button'), (button) => {
        button.blur();
        button.focus();
        return document.activeElement === button ? button.ariaLabel : null;
      }).filter((label) => label !== null),
  };
}

test('only the card on top can be reached', async () => {
  const pile = await show(false);
  await pile.reveal();
  await new Promise((done) => setTimeout(done, 500)); // the next one lies below when this one has turned
  expect(pile.reachable()).toEqual(['Play みず']);
  await pile.grade();
  await expect.element(page.getByRole('group', { name: /^ひ/ })).toHaveFocus(); // so it is read aloud
  expect(pile.reachable()).toEqual(['Tap to see the answer', 'Play ひ']);
});

test('only the card on top speaks, also for those who grade before they have heard it', async () => {
  const pile = await show(true);
  const words = () => pile.heard.map(({ text }) => text);
  await expect.poll(words).toEqual(['みず']);
  for (const _ of ['みず', 'ひ']) {
    await pile.reveal();
    await pile.grade();
    expect(pile.heard[0]?.stopped.aborted).toBe(true);
  }
  await expect.poll(words).toEqual(['みず', 'き']);
});

test('a last card leaves once, also when another one is found after it', async () => {
  const pile = await show(false);
  await pile.reveal();
  await pile.gradeLast();
  const card = pile.leaving();
  expect(card?.textContent).toContain('みず');
  expect(pile.reachable()).toEqual([]);
  await pile.grade();
  expect(pile.leaving()).toBe(card);
});
