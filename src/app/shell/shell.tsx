/*
 * Draws the frame around the current page: theme, content, sync pill and bottom bar. The path on
 * top of the shown stack decides the container style, the palette and which of the two sets of bar
 * items appears. Pages register back handlers in a registry that the shell owns; a registered
 * handler or a session path makes the page focused, which hides the bar and holds the router's
 * guard. An open keyboard hides the bar too, without touching the guard.
 */
import { useEffect, useMemo, useState, useSyncExternalStore, type ReactNode } from 'react';

import { SyncStatusPill } from '../../core/data/status/sync-status-pill';
import { SyncStatusSheet } from '../../core/data/status/sync-status-sheet';
import { syncStatus } from '../../core/data/sync/providers';
import { arrowBackIcon, moreHorizIcon } from '../../core/design/icons/catalogue';
import { useOverlays } from '../../core/design/overlay/overlays';
import { Question } from '../../core/design/overlay/question';
import { sectionPalette } from '../../core/design/theme/palettes';
import { AppPage } from '../../core/design/theme/theme-scope';
import { BackHandlerRegistry, BackHandlerRegistryScope } from '../../core/router/back-handlers';
import { useRouter } from '../../core/router/context';
import { shownStack, type RouterState } from '../../core/router/page';
import type { Router } from '../../core/router/router';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AllSectionsSheet } from './all-sections';
import { activePlayTab, mainDestinations, playTabs, type Visitor } from './destinations';
import { useKeyboardOpen } from './keyboard';
import { NavBar, type NavBarItem } from './nav-bar';
import { containerStyleFor, isInPlay, isSessionPath, matchesPathPrefix } from './paths';
import { navSignedIn } from './router';

import styles from './shell.module.css';

/** The navigation around all pages of the five branches. It steps back while a session is running. */
export function Shell({ state, children }: { state: RouterState; children: ReactNode }) {
  const t = useText();
  const path = shownStack(state).at(-1)?.path ?? '/';
  // Made once through the state initialiser, so the pages and the back guard share one registry
  // over all renders.
  const [registry] = useState(() => new BackHandlerRegistry());
  const isFocused = useBackGuard(registry, path);
  const isKeyboardOpen = useKeyboardOpen();
  // Both sets of items are built on each render, whichever bar is shown, because hooks must not be
  // called conditionally.
  const mainItems = useMainItems(path);
  const playItems = usePlayItems(path);
  const inPlay = isInPlay(path);
  const isHidden = isFocused || isKeyboardOpen;
  return (
    <AppPage
      containerStyle={containerStyleFor(path)}
      palette={inPlay ? sectionPalette('play') : null}
    >
      <div className={styles.shell}>
        <BackHandlerRegistryScope registry={registry}>
          <div className={styles.content}>
            {children}
            <SyncBanner isHidden={isHidden} />
          </div>
        </BackHandlerRegistryScope>
        {!isHidden && (
          <NavBar
            label={inPlay ? t('Play menu', 'Menu Play') : t('Main', 'Utama')}
            items={inPlay ? playItems : mainItems}
          />
        )}
      </div>
    </AppPage>
  );
}

function SyncBanner({ isHidden }: { isHidden: boolean }) {
  const t = useText();
  const overlays = useOverlays();
  const snapshot = useWatch(syncStatus);
  const open = () => overlays.sheet(t('Your changes', 'Perubahanmu'), () => <SyncStatusSheet />);
  // The component stays mounted while hidden and passes null in place of the snapshot, so its
  // subscription to the sync status goes on.
  return <SyncStatusPill snapshot={isHidden ? null : snapshot} onOpen={() => void open()} />;
}

function useMainItems(path: string): readonly NavBarItem[] {
  const t = useText();
  const router = useRouter();
  const signedIn = useWatch(navSignedIn);
  const [isMoreOpen, openMore] = useAllSections(path, signedIn);
  // An exact destination is lit on its own path alone; the others are lit on the pages beneath
  // them too.
  const destinations = mainDestinations(signedIn).map((destination) => ({
    label: t(destination.label),
    icon: destination.icon,
    selected: destination.exact
      ? path === destination.path
      : matchesPathPrefix(path, destination.path),
    // Turns to a branch, whereas the Play tabs go to a fixed path.
    onTap: () => router.show(destination.branch),
  }));
  const more = {
    label: t('More', 'Lainnya'),
    icon: moreHorizIcon,
    selected: isMoreOpen,
    onTap: openMore,
  };
  return [...destinations, more];
}

/** No device of this kind reads text from its camera yet. */
const capabilities = new Set<never>();

/**
 * Opens the sheet and keeps isOpen true until it closes, which is what lights More. The sheet's
 * own close function serves as onSelect, so the chosen path comes back as the result of the await,
 * and navigation starts only after the sheet has ended.
 */
function useAllSections(path: string, signedIn: boolean): [isOpen: boolean, open: () => void] {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  const [isOpen, setOpen] = useState(false);
  const open = async () => {
    const visitor: Visitor = { signedIn, capabilities };
    setOpen(true);
    const chosen = await overlays.sheet<string>(
      t('All sections', 'Semua bagian'),
      (close) => <AllSectionsSheet visitor={visitor} currentPath={path} onSelect={close} />,
      { aboveBar: true },
    );
    setOpen(false);
    if (chosen) router.go(chosen);
  };
  return [isOpen, () => void open()];
}

function usePlayItems(path: string): readonly NavBarItem[] {
  const t = useText();
  const router = useRouter();
  // Tabs are compared by identity below, so activePlayTab has to return an object out of playTabs.
  // Where it gives undefined, as for /play/challenge, no tab is lit.
  const active = activePlayTab(path);
  const tabs = playTabs.map((tab) => ({
    label: t(tab.label),
    icon: tab.icon,
    selected: tab === active,
    onTap: () => router.go(tab.path),
  }));
  const exit = {
    label: t('Home', 'Ke Beranda'),
    icon: arrowBackIcon,
    selected: false,
    onTap: () => router.go('/'),
  };
  return [...tabs, exit];
}

/** One press, one question: the page's own where it has one, else whether to leave the session. */
function useBackGuard(registry: BackHandlerRegistry, path: string): boolean {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  // The snapshot is a boolean, so a second handler joining the first causes no new render here;
  // only the change between none and some does.
  const hasHandlers = useSyncExternalStore(registry.subscribe, () => registry.hasEntries);
  const isFocused = hasHandlers || isSessionPath(path);
  // Kept stable because the effect below depends on it: a new object at each render would take the
  // guard off and set it again each time.
  const copy = useMemo(
    () => ({
      title: t('Leave this session?', 'Keluar dari sesi ini?'),
      body: t(
        "Answers this session hasn't saved yet will be lost.",
        'Jawaban yang belum tersimpan di sesi ini akan hilang.',
      ),
      no: t('Keep going', 'Lanjut dulu'),
      yes: t('Leave', 'Keluar'),
    }),
    [t],
  );
  useEffect(() => {
    const ask = async () => {
      const leaves = await overlays.dialog<boolean>(copy.title, (close) => (
        <Question copy={copy} close={close} />
      ));
      if (leaves) goBack(router);
    };
    // What setGuard returns becomes the effect's cleanup. holds closes over isFocused, which is
    // why that value is among the dependencies: an old guard would go on holding after the session
    // has ended.
    return router.setGuard({
      holds: () => isFocused,
      pressed: () => {
        // The registry gets the press first, and the dialog opens only when it returns false.
        if (!registry.dispatchBackPress()) void ask();
      },
    });
  }, [router, registry, overlays, copy, isFocused]);
  return isFocused;
}

/**
 * With nothing to pop, as when the session was the first page opened, it goes to the start
 * instead.
 */
export function goBack(router: Router): void {
  if (router.canPop) router.pop();
  else router.go('/');
}
