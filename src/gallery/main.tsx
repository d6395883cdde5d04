import '../core/design/base.css';
import '../core/design/type/japanese-fonts';
import { createRoot } from 'react-dom/client';

import { Session } from '../core/account/account';
import { sessionProvider } from '../core/account/session';
import { Prefs, prefsProvider } from '../core/platform/prefs';
import { bindBrowser } from '../core/router/browser';
import { RouterScope } from '../core/router/context';
import type { Page } from '../core/router/page';
import { Router } from '../core/router/router';
import { RouterView } from '../core/router/view';
import { Container } from '../core/state/container';
import { override } from '../core/state/provider';
import { ProviderScope } from '../core/state/react';
import { Gallery } from './gallery';
import { KanaQuizScreen } from './kana-quiz/kana-quiz-screen';
import { GalleryLook } from './look';
import { MascotsPage } from './mascots/mascots-page';
import { DetailPage, LessonPage, places } from './travel';

const screens = {
  '/': Gallery,
  '/detail': DetailPage,
  '/lesson': LessonPage,
  '/kana-quiz': KanaQuizScreen,
  '/mascots': MascotsPage,
};
const start = location.pathname + location.search;
const router = new Router({ places, roots: ['/'] }, start);
bindBrowser(router);

function screen({ pattern }: Page) {
  const Screen = screens[pattern as keyof typeof screens];
  return <Screen />;
}

const container = new Container([
  override(prefsProvider, () => new Prefs(sessionStorage)),
  override(sessionProvider, () => Session.guest()),
]);

createRoot(document.getElementById('root') as HTMLElement).render(
  <ProviderScope container={container}>
    <RouterScope router={router}>
      <GalleryLook>
        <RouterView shell={({ children }) => children} screen={screen} />
      </GalleryLook>
    </RouterScope>
  </ProviderScope>,
);
