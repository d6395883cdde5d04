import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { wordCard } from '../../../core/data/stores/test-cards';
import type { CardRow } from '../../../core/data/tables/schema';
import { FuriganaScope } from '../../../core/design/components/furigana-scope';
import type { FuriganaPreference } from '../../../core/models/lesson';
import { MemoryStorage } from '../../../core/platform/memory-storage';
import { Prefs, prefsProvider } from '../../../core/platform/prefs';
import { speechSynthesizerProvider } from '../../../core/platform/speech-synthesizer';
import { whenDrawn } from '../../../core/platform/when-drawn';
import { preferences } from '../../../core/preferences/definitions';
import { RouterScope } from '../../../core/router/context';
import { Router } from '../../../core/router/router';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { ProviderScope } from '../../../core/state/react';
import { answerHash } from '../../../core/text/answer-hash';
import type { CardContent } from '../kinds/card-content';
import { GrammarCardContent, ClozeItem, ClozeToken } from '../kinds/grammar-card';
import { KanaCardContent } from '../kinds/kana-card';
import { WordCardContent } from '../kinds/word-card';
import type { StudyCard } from '../types';
import { CardPile } from './card-pile';
import { ReviewSessionState } from './review-session-state';
import { cardGraded } from './session-steps';

const studyCard = (content: CardContent): StudyCard => ({ card: wordCard(1) as CardRow, content });

const word = (expression: string) =>
  new WordCardContent({
    wordId: 1,
    expression,
    kana: expression,
    direction: 'jp_to_en',
    romaji: '',
    jlptLevel: 'n5',
    meanings: [],
    partOfSpeech: [],
  });

const revealed = (state: ReviewSessionState) =>
  state.copy({ isRevealed: true, leaving: null, next: { index: state.index + 1, notice: null } });

interface Shown {
  readonly isHeardFirst?: boolean;
  readonly furigana?: FuriganaPreference;
  readonly contents?: readonly CardContent[];
}

interface Heard {
  readonly text: string;
  readonly stopped: AbortSignal;
}

async function show({
  isHeardFirst = false,
  furigana = 'always',
  contents = ['みず', 'ひ', 'き'].map(word),
}: Shown) {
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
        <FuriganaScope preference={furigana}>
          <CardPile state={state} onReveal={() => {}} onSwipe={null} />
        </FuriganaScope>
      </RouterScope>
    </ProviderScope>
  );
  let state = new ReviewSessionState({ queue: contents.map(studyCard) });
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
        return document.activeElement === button ? (button.ariaLabel ?? button.textContent) : null;
      }).filter((label) => label !== null),
  };
}

test('only the card on top can be reached', async () => {
  const pile = await show({});
  await pile.reveal();
  await new Promise((done) => setTimeout(done, 500)); // the next one lies below when this one has turned
  expect(pile.reachable()).toEqual(['Play みず']);
  await pile.grade();
  expect(pile.reachable()).toEqual(['Play ひ', 'Tap to see the answer']);
});

test('only the card on top speaks, also for those who grade before they have heard it', async () => {
  const pile = await show({ isHeardFirst: true });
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
  const pile = await show({});
  await pile.reveal();
  await pile.gradeLast();
  const card = pile.leaving();
  expect(card?.textContent).toContain('みず');
  expect(pile.reachable()).toEqual([]);
  await pile.grade();
  expect(pile.leaving()).toBe(card);
});

const water = word('水').copy({ kana: 'みず', meanings: ['air'] });
const answerToken = new ClozeToken({ nonce: 'n', token: answerHash('n', 'を') });
const particle = new GrammarCardContent({
  grammarPointId: 1,
  title: 'を',
  level: 'n5',
  meanings: ['objek'],
  cloze: new ClozeItem({
    sentence: '水{blank}飲む',
    choices: ['を', 'が'],
    choicesReading: [],
    answerToken,
    acceptTokens: [answerToken],
    en: 'I drink water.',
  }),
});
const kana = new KanaCardContent({
  kana: 'し',
  romaji: 'shi',
  alternateRomaji: [],
  script: 'hiragana',
});

test.each([
  ['a word', { contents: [water] }, 'ja みず', ' air'],
  ['one with hidden readings', { contents: [water], furigana: 'off' }, 'ja 水', ' air'],
  ['one heard first', { contents: [water], isHeardFirst: true }, ' ', ' air'],
  ['one to be found', { contents: [water.copy({ direction: 'en_to_jp' })] }, ' air', 'ja みず'],
  ['a kana', { contents: [kana] }, 'ja し', ' shi'],
  ['a sentence', { contents: [particle] }, 'ja 水、なになに、飲む', 'ja 水を飲む'],
] as const)(
  '%s is read aloud when it comes and when it is turned, once and in its language',
  async (_, shown, question, answer) => {
    const pile = await show(shown);
    await expect.poll(readAloud).toBe(question);
    await pile.reveal();
    await expect.poll(readAloud).toBe(answer);
  },
);

test('what a sentence means is heard with it, in its turn', async () => {
  const pile = await show({ contents: [water, particle] });
  const meaning = () => document.querySelector('[aria-live]')?.textContent;
  await pile.reveal();
  await new Promise<void>(whenDrawn);
  expect(meaning()).toBe('');
  await pile.grade();
  await expect.poll(meaning).toBe('I drink water.');
});

/** Language and text of what has the focus, without what is only seen. */
function readAloud(): string {
  const { activeElement } = document;
  const copy = activeElement?.cloneNode(true) as HTMLElement;
  for (const seen of copy.querySelectorAll('[aria-hidden]')) seen.remove();
  return `${copy.lang} ${copy.textContent}`;
}
