import type { ContainerStyle } from '../../core/models/design';
import { sectionPalette, type PalettePreset } from '../../core/models/palettes';
import { placeAt } from '../../core/places';

/** Whether a path is the given one or lies below it. */
export const matchesPathPrefix = (path: string, prefix: string): boolean =>
  path === prefix || path.startsWith(`${prefix}/`);

export const isInPlay = (path: string): boolean => matchesPathPrefix(path, '/play');

export const containerStyleFor = (path: string): ContainerStyle => placeAt(path)?.style ?? 'desk';

/** How a place is drawn: the Play section has colours of its own. */
export const lookOf = (
  path: string,
): { readonly containerStyle: ContainerStyle; readonly palette: PalettePreset | null } => ({
  containerStyle: containerStyleFor(path),
  palette: isInPlay(path) ? sectionPalette('play') : null,
});

/** Where the learner is in the middle of something. */
export const isSessionPath = (path: string): boolean => placeAt(path)?.isSession ?? false;
