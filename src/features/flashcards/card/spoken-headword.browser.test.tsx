import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import { PlayButton } from '../../../core/design/components/play-button';
import { NoticeHost } from '../../../core/design/overlay/notices';
import { MemoryStorage } from '../../../core/platform/memory-storage';
import { Prefs, prefsProvider } from '../../../core/platform/prefs';
import {
  speechSynthesizerProvider,
  type SpeechSynthesizer,
} from '../../../core/platform/speech-synthesizer';
import { RouterScope } from '../../../core/router/context';
import { Router } from '../../../core/router/router';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { ProviderScope } from '../../../core/state/react';
import { SpokenHeadword } from './spoken-headword';

async function show(speak: SpeechSynthesizer['speak']) {
  const container = new Container([
    override(prefsProvider, () => new Prefs(new MemoryStorage())),
    override(speechSynthesizerProvider, () => ({ speak })),
  ]);
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, '/');
  const page = (isOnTop: boolean) => (
    <ProviderScope container={container}>
      <RouterScope router={router}>
        <SpokenHeadword text="水" reading="みず" isOnTop={isOnTop} />
        <PlayButton text="火" />
        <NoticeHost />
      </RouterScope>
    </ProviderScope>
  );
  const screen = await render(page(false));
  return { ...screen, showCard: () => screen.rerender(page(true)) };
}

test('a word is heard before it is seen, and not before its turn', async () => {
  const spoken: string[] = [];
  const screen = await show((text) => {
    spoken.push(text);
    return Promise.resolve(true);
  });
  await new Promise((done) => setTimeout(done, 300));
  expect(spoken).toEqual([]);
  await screen.showCard();
  await expect.poll(() => spoken).toEqual(['みず']);
  await expect.element(screen.getByText('水')).not.toBeInTheDocument();
  await screen.getByRole('button', { name: 'Play the word again' }).click();
  await screen.getByRole('button', { name: 'Play 火' }).click();
  expect(spoken).toEqual(['みず', 'みず', '火']);
});

test('without a voice it is written, and what cannot be played says so', async () => {
  const screen = await show(() => Promise.resolve(false));
  await screen.showCard();
  await expect.element(screen.getByText('水 (みず)')).toBeInTheDocument();
  await screen.getByRole('button', { name: 'Play 火' }).click();
  await expect.element(screen.getByText(/no Japanese voice/)).toBeInTheDocument();
});
