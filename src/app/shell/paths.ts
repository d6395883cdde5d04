import { sectionPalette, type PalettePreset } from '../../core/design/theme/palettes';
import type { ContainerStyle } from '../../core/models/design';

/** Whether a path is the given one or lies below it. */
export const matchesPathPrefix = (path: string, prefix: string): boolean =>
  path === prefix || path.startsWith(`${prefix}/`);

export const isInPlay = (path: string): boolean => matchesPathPrefix(path, '/play');

const classicStylePaths = [
  '/practice',
  '/quiz',
  '/reading',
  '/kana',
  '/word-practice',
  '/flashcard',
  '/draw',
  '/speak',
  '/play',
  '/daily-claim',
];

export function containerStyleFor(path: string): ContainerStyle {
  const isClassic = classicStylePaths.some((prefix) => matchesPathPrefix(path, prefix));
  return path === '/' || isClassic ? 'classic' : 'desk';
}

/** How a place is drawn: the Play section has colours of its own. */
export const lookOf = (
  path: string,
): { readonly containerStyle: ContainerStyle; readonly palette: PalettePreset | null } => ({
  containerStyle: containerStyleFor(path),
  palette: isInPlay(path) ? sectionPalette('play') : null,
});

const sessionPathPrefixes = [
  '/learn/lesson/',
  '/draw/practice',
  '/speak/practice',
  '/play/versus/',
  '/word-practice/conquest',
];

/** Where the learner is in the middle of something. */
export const isSessionPath = (path: string): boolean =>
  path !== '/play/versus/history' && sessionPathPrefixes.some((prefix) => path.startsWith(prefix));
