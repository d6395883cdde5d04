import { useState, type ReactNode } from 'react';

import { SyncStatusPill } from '../../core/data/status/sync-status-pill';
import { syncStatus } from '../../core/data/sync/providers';
import { classes } from '../../core/design/components/classes';
import { useMediaQuery } from '../../core/design/media-query';
import { useOverlays } from '../../core/design/overlay/overlays';
import { AppPage } from '../../core/design/theme/theme-scope';
import { useKeyboardOpen } from '../../core/platform/keyboard';
import { loadPart } from '../../core/platform/load-part';
import { BackHandlerRegistry, BackHandlerRegistryScope } from '../../core/router/back-handlers';
import { isShellCovered, shownStack, type RouterState } from '../../core/router/page';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { useFocusMode } from './focus-mode';
import { NavBar } from './nav-bar';
import { useMainNavItems, usePlayNavItems } from './nav-items';
import { isInPlay, lookOf } from './paths';

import styles from './app-shell.module.css';

/** The navigation around all pages of the five branches, in the look of the place that is shown. */
export function AppShell({ state, children }: { state: RouterState; children: ReactNode }) {
  const path = shownStack(state).at(-1)?.path ?? '/';
  return (
    <AppPage {...lookOf(path)}>
      <div className={classes(styles.shell, isShellCovered(state) && styles.covered)}>
        <ShellBody state={state} path={path}>
          {children}
        </ShellBody>
      </div>
    </AppPage>
  );
}

/** The navigation steps back while a session is running or the learner is typing. */
function ShellBody({
  state,
  path,
  children,
}: {
  state: RouterState;
  path: string;
  children: ReactNode;
}) {
  const [registry] = useState(() => new BackHandlerRegistry());
  const focusModeActive = useFocusMode(registry, state);
  const isKeyboardOpen = useKeyboardOpen();
  const hidesNavigation = focusModeActive || isKeyboardOpen;
  const isRail = useMediaQuery('(width >= 600px)');
  const navigation = !hidesNavigation && <Navigation path={path} />;
  return (
    <>
      {/* In the order in which it is seen: the keyboard need not pass a long page to reach the rail. */}
      {isRail && navigation}
      <div className={styles.content}>
        <BackHandlerRegistryScope registry={registry}>{children}</BackHandlerRegistryScope>
        <SyncStatus isHidden={hidesNavigation} />
      </div>
      {!isRail && navigation}
    </>
  );
}

function Navigation({ path }: { path: string }) {
  const t = useText();
  const mainItems = useMainNavItems(path);
  const playItems = usePlayNavItems(path);
  return isInPlay(path) ? (
    <NavBar label={t('Play menu', 'Menu Play')} items={playItems} />
  ) : (
    <NavBar label={t('Main', 'Utama')} items={mainItems} />
  );
}

function SyncStatus({ isHidden }: { isHidden: boolean }) {
  const t = useText();
  const overlays = useOverlays();
  const snapshot = useWatch(syncStatus);
  const open = async () => {
    const part = await loadPart(() => import('../../core/data/status/sync-status-sheet'));
    if (part)
      await overlays.sheet(t('Your changes', 'Perubahanmu'), () => <part.SyncStatusSheet />);
  };
  return <SyncStatusPill snapshot={isHidden ? null : snapshot} onOpen={() => void open()} />;
}
