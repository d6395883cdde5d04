import '../core/design/base.css';
import '../core/design/type/japanese-fonts';
import { createRoot } from 'react-dom/client';

import { bindBrowser } from '../core/router/browser';
import { RouterScope } from '../core/router/context';
import { Router } from '../core/router/router';
import { RouterView } from '../core/router/view';
import { Container } from '../core/state/container';
import { ProviderScope } from '../core/state/react';
import { Gallery } from './gallery';
import { GalleryLook } from './look';

const start = location.pathname + location.search;
const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] }, start);
bindBrowser(router);

createRoot(document.getElementById('root') as HTMLElement).render(
  <ProviderScope container={new Container()}>
    <RouterScope router={router}>
      <GalleryLook>
        <RouterView shell={({ children }) => children} screen={() => <Gallery />} />
      </GalleryLook>
    </RouterScope>
  </ProviderScope>,
);
