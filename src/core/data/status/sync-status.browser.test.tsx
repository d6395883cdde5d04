import type { ReactNode } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import '../../design/base.css';
import { page } from 'vitest/browser';

import { Session } from '../../account/account';
import { sessionProvider } from '../../account/session';
import { AppTheme } from '../../design/app-theme';
import { Button } from '../../design/components/button';
import { ComposerBar } from '../../design/components/composer';
import { FloatingButton } from '../../design/components/floating-button';
import { PageFrame } from '../../design/components/page-frame';
import { addIcon } from '../../design/icons/catalogue';
import { useOverlays } from '../../design/overlay/overlays';
import type { UiLocale } from '../../models/account';
import { ApiClient } from '../../network/client';
import { HeldClock } from '../../platform/held-clock';
import { MemoryStorage } from '../../platform/memory-storage';
import { Prefs, prefsProvider } from '../../platform/prefs';
import { turnsOfOneWindow } from '../../platform/turns';
import { noWindowLine } from '../../platform/windows';
import { preferences } from '../../preferences/definitions';
import { RouterScope } from '../../router/context';
import { Router } from '../../router/router';
import { RouterView } from '../../router/view';
import { Container } from '../../state/container';
import { override } from '../../state/provider';
import { ProviderScope, useWatch } from '../../state/react';
import { LanguageScope } from '../../text/language';
import { memoryStore } from '../database/memory-store';
import { Answers } from '../outbox/answers';
import { insertOutboxEntry } from '../stores/outbox-store';
import { syncEngineProvider, syncStatus } from '../sync/providers';
import { SyncEngine } from '../sync/sync-engine';
import { outboxEntries, type OutboxEntry } from '../tables/schema';
import { SyncStatusPill } from './sync-status-pill';
import { SyncStatusSheet } from './sync-status-sheet';

/** As in the application, which shows it over every page. */
function Shell({ children }: { children?: ReactNode }) {
  const overlays = useOverlays();
  const open = () => overlays.sheet('Changes', () => <SyncStatusSheet />);
  return (
    <div style={{ contain: 'layout', position: 'relative', height: '100dvh' }}>
      {children}
      <SyncStatusPill snapshot={useWatch(syncStatus)} onOpen={() => void open()} />
    </div>
  );
}

const Conversation = () => (
  <div style={{ position: 'absolute', inset: 'auto 0 0' }}>
    <ComposerBar text="" hint="Comment" busy={false} onWrite={() => {}} onSend={() => {}} />
  </div>
);

function LongPage() {
  const overlays = useOverlays();
  const open = (title: string) => void overlays.sheet(title, () => null);
  return (
    <PageFrame>
      <div style={{ height: '100dvh' }} />
      <Button wide onTap={() => open('Levels')}>
        Browse by level
      </Button>
    </PageFrame>
  );
}

function PageWithAction() {
  const overlays = useOverlays();
  return (
    <FloatingButton icon={addIcon} onTap={() => void overlays.sheet('People', () => null)}>
      Find people
    </FloatingButton>
  );
}

/** A device without a connection, with changes that were refused before, or are as it is said. */
async function openDevice(
  count: number,
  locale: UiLocale,
  state: Partial<OutboxEntry> = { status: 'rejected' },
  Page: () => ReactNode = Conversation,
): Promise<void> {
  const { store, db } = await memoryStore();
  const clock = new HeldClock();
  for (let index = 0; index < count; index++) {
    insertOutboxEntry(db, {
      userId: 'u1',
      clientMutationId: `m${index}`,
      kind: 'review.word',
      method: 'POST',
      path: '/api/sync/push',
      payload: '{}',
      createdAt: new Date(2026, 4, 1, 9, 5 + index).getTime(),
    });
  }
  outboxEntries.update(db, {}, state);
  const engine = new SyncEngine({
    userId: 'u1',
    answers: new Answers(noWindowLine),
    store,
    clock,
    api: new ApiClient({
      baseUrl: 'http://server.test',
      clock,
      identity: () => ({ platform: 'android', buildNumber: 1 }),
      locale: () => locale,
      fetch: () => Promise.reject(new Error('offline')),
    }),
    takeTurn: turnsOfOneWindow(),
    network: () => 'none',
    preferences: () => ({ dataSaver: false, policy: 'wifiOnly' }),
    isWanted: () => true,
    own: new Prefs(new MemoryStorage()),
    onTaken: () => {},
  });
  await engine.start();
  const appearance = Object.fromEntries(
    Object.values(preferences).map(({ name, defaultValue }) => [name, defaultValue]),
  ) as never;
  const container = new Container([
    override(sessionProvider, () => Session.guest()),
    override(syncEngineProvider, () => engine),
    override(prefsProvider, () => new Prefs(new MemoryStorage())),
  ]);
  await render(
    <ProviderScope container={container}>
      <LanguageScope locale={locale}>
        <AppTheme appearance={appearance}>
          <RouterScope router={new Router({ places: { '/': { branch: 0 } }, roots: ['/'] })}>
            <RouterView shell={Shell} screen={() => <Page />} />
          </RouterScope>
        </AppTheme>
      </LanguageScope>
    </ProviderScope>,
  );
}

const question = page.getByRole('dialog', { name: 'Throw away?' });
const button = (name: string) => page.getByRole('button', { name, exact: true });

test('a refused change is thrown away only when the learner is sure', async () => {
  await openDevice(2, 'en');
  await page.getByRole('textbox', { name: 'Comment' }).click(); // nothing lies over it
  await button("2 changes couldn't be sent").click();
  await button('Throw away').first().click();
  await button('Cancel').click();
  await expect.element(question).not.toBeInTheDocument();
  await expect.element(page.getByText('May 1 9:06 AM')).toBeVisible();
  await button('Throw away').first().click();
  await question.getByRole('button', { name: 'Throw away' }).click();
  await expect
    .element(page.getByRole('heading', { name: "One change couldn't be sent" }))
    .toBeVisible();
  expect(button('Throw all away').elements()).toEqual([]);
});

test.each([
  ['Browse by level', LongPage, 'Levels'],
  ['Find people', PageWithAction, 'People'],
] as const)('"%s" is in reach while changes wait', async (name, Page, title) => {
  await openDevice(1, 'en', { status: 'pending' }, Page);
  await expect.element(page.getByText('One change is waiting for a connection')).toBeVisible();
  await button(name).click();
  await expect.element(page.getByRole('dialog', { name: title })).toBeVisible();
});

test('speaks Indonesian', async () => {
  await openDevice(1, 'id');
  await button('Satu perubahan gagal terkirim').click();
  await expect.element(page.getByText('1 Mei 09.05')).toBeVisible();
});

test('a change that the server cannot take is safe, and can be thrown away', async () => {
  await openDevice(1, 'en', { attempts: 3 });
  await button('One change is safe here. The server could not take it yet.').click();
  await button('Throw away').click();
  await question.getByRole('button', { name: 'Throw away' }).click();
  await expect
    .element(page.getByRole('heading', { name: 'Everything you did is on your account.' }))
    .toBeVisible();
});

test('without anything to tell there is no banner', async () => {
  await openDevice(0, 'en');
  expect(page.getByRole('button', { name: 'change' }).elements()).toEqual([]);
});
