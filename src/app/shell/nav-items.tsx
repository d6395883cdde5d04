import { useState } from 'react';

import { arrowBackIcon, moreHorizIcon } from '../../core/design/icons/catalogue';
import { useOverlays, type Close } from '../../core/design/overlay/overlays';
import { branchRoots } from '../../core/places';
import { loadPart } from '../../core/platform/load-part';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { counted } from '../../core/text/format';
import { useText } from '../../core/text/language';
import { unreadProvider } from '../../features/inbox/unread';
import { mainDestinations } from './main-destinations';
import { NavBar, type NavBarItem } from './nav-bar';
import { matchesPathPrefix } from './paths';
import { activePlayTab, playTabs } from './play-tabs';
import { navSignedIn } from './router';

export function useMainNavItems(path: string): readonly NavBarItem[] {
  const destinations = useDestinationItems(path);
  const more = useMoreItem(path);
  return [...destinations, more];
}

function useDestinationItems(path: string): readonly NavBarItem[] {
  const t = useText();
  const router = useRouter();
  const signedIn = useWatch(navSignedIn);
  const news = useNews();
  return mainDestinations(signedIn).map((destination) => ({
    label: t(destination.label),
    icon: destination.icon,
    selected: destination.exact
      ? path === destination.path
      : matchesPathPrefix(path, destination.path),
    ...(destination.id === 'learn' && { anchorId: 'nav.learn' }),
    ...(destination.id === 'home' && { news }),
    onTap: () => router.show(branchRoots.indexOf(destination.path)),
  }));
}

/** The Play section has a menu of its own, with a way out. */
export function usePlayNavItems(path: string): readonly NavBarItem[] {
  const t = useText();
  const router = useRouter();
  const news = useNews();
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
    news,
    onTap: () => router.enter(branchRoots.indexOf('/')),
  };
  return [...tabs, exit];
}

/** What waits at home, where the bell is. */
function useNews(): string | undefined {
  const t = useText();
  const count = useWatch(unreadProvider, (unread) => unread.count);
  return count > 0
    ? t(counted(count, 'unread notification'), `${count} notifikasi belum dibaca`)
    : undefined;
}

/** Opens the map of all sections, and is lit while it is open. */
function useMoreItem(path: string): NavBarItem {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  const signedIn = useWatch(navSignedIn);
  const [isOpen, setOpen] = useState(false);
  const openAllSectionsSheet = async () => {
    if (isOpen) return; // it stays lit when it is tapped again
    setOpen(true);
    const menu = await loadPart(() => import('./sections-menu'));
    const chosen =
      menu &&
      (await overlays.sheet<string>(
        t('All sections', 'Semua bagian'),
        (close) => <menu.SectionsMenu signedIn={signedIn} path={path} onSelect={close} />,
        { bar: (close) => <BarBelowSections path={path} close={close} /> },
      ));
    setOpen(false);
    if (chosen) router.go(chosen);
  };
  const onTap = () => void openAllSectionsSheet();
  return { ...useMoreLabel(), selected: isOpen, anchorId: 'nav.help', onTap };
}

function useMoreLabel() {
  const t = useText();
  return { label: t('More', 'Lainnya'), icon: moreHorizIcon, opens: 'dialog' } as const;
}

/** The sheet locks the page, and its bar with it: one press on this one leads on all the same. */
function BarBelowSections({ path, close }: { path: string; close: Close<string> }) {
  const t = useText();
  const more = { ...useMoreLabel(), selected: true, onTap: () => close() };
  const destinations = useDestinationItems(path).map((item) => ({
    ...item,
    anchorId: undefined, // tours point at the bar of the page
    onTap: () => {
      close();
      item.onTap(); // also when it is closed: it stays until a slow page is there, and the last press counts
    },
  }));
  return <NavBar label={t('Main', 'Utama')} items={[...destinations, more]} />;
}
