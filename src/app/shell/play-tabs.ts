/*
 * Holds the tabs of the Play section and picks the one to light for a path. A tab is matched by
 * its own path or an alias, on whole segments, and the longest match wins.
 */
import {
  boltIcon,
  sportsEsportsIcon,
  trophyIcon,
  workspacePremiumIcon,
} from '../../core/design/icons/catalogue';
import type { IconSource } from '../../core/design/icons/icon';
import { both, type Both } from '../../core/text/language';
import { matchesPathPrefix } from './paths';

export interface PlayTab {
  readonly path: string;
  readonly label: Both;
  readonly icon: IconSource;
  /**
   * Further paths that light the tab, though a tap on it opens path.
   */
  readonly aliases: readonly string[];
}

export const playTabs: readonly PlayTab[] = [
  { path: '/play', label: both('Play hub', 'Pusat Play'), icon: sportsEsportsIcon, aliases: [] },
  {
    path: '/play/versus',
    label: both('Versus', 'Tanding'),
    icon: boltIcon,
    aliases: ['/play/calibration'],
  },
  {
    path: '/play/leaderboard',
    label: both('Leaderboard', 'Papan peringkat'),
    icon: trophyIcon,
    aliases: [],
  },
  {
    path: '/play/tournament',
    label: both('Tournament', 'Turnamen'),
    icon: workspacePremiumIcon,
    aliases: [],
  },
];

/** The tab with the longest path that the location lies under. The hub is lit only by itself. */
export function activePlayTab(path: string): PlayTab | null {
  const [hub, ...others] = playTabs;
  if (path === '/play' || path === '/play/') return hub ?? null;
  // For example, '/play/calibration/3' matches the alias '/play/calibration' and lights Versus. A
  // path below '/play' that matches none gives null, not the hub.
  const matches = others.flatMap((tab) =>
    [tab.path, ...tab.aliases]
      .filter((prefix) => matchesPathPrefix(path, prefix))
      .map((prefix) => ({ tab, length: prefix.length })),
  );
  return matches.sort((a, b) => b.length - a.length)[0]?.tab ?? null;
}
