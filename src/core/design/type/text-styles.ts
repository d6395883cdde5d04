/*
 * Builds inline text styles for the sans, display and Japanese faces. The sans and display helpers
 * and japaneseTextStyle all end in textStyle, which turns a pixel size into rem. For Japanese,
 * japaneseStep raises a size to at least 12 and makes the step that japaneseTextStyle takes; the
 * role then decides the face and the line height, and a teaching role is refused at a weight other
 * than 400.
 */
import type { CSSProperties } from 'react';

type JpRole = 'jp' | 'jpTight' | 'jpFlat' | 'jpRuby' | 'jpTeach' | 'jpTeachRuby';

interface TypeStep {
  readonly fontSize: number;
}

/** The step nearest to a size at which Japanese can be read. */
export const japaneseStep = (size: number): TypeStep => ({ fontSize: Math.max(12, size) });

interface TextOptions {
  readonly color?: string;
  readonly fontWeight?: number;
  readonly height?: number;
  readonly letterSpacing?: number;
  /** Figures of one width, for numbers that change. */
  readonly tabular?: boolean;
}

export const sansTextStyle = (size: number, options: TextOptions = {}): CSSProperties =>
  textStyle('var(--sans)', size, options);

export const displayTextStyle = (size: number, options: TextOptions = {}): CSSProperties =>
  textStyle('var(--display)', size, options);

const japaneseHeights: Readonly<Record<JpRole, number>> = {
  jp: 1.8,
  jpTight: 1.35,
  jpFlat: 1,
  jpRuby: 2.15,
  jpTeach: 1.7,
  jpTeachRuby: 2.15,
};

export function japaneseTextStyle(
  role: JpRole,
  { fontSize }: TypeStep,
  { color, fontWeight }: Pick<TextOptions, 'color' | 'fontWeight'> = {},
): CSSProperties {
  const isTeaching = role === 'jpTeach' || role === 'jpTeachRuby';
  if (fontSize === 10 || fontSize === 11) throw new RangeError(`step ${fontSize}: ${tooSmall}`);
  // A weight left out counts as 400, so a teaching role passes with none given or with exactly
  // 400.
  if (isTeaching && (fontWeight ?? 400) !== 400) {
    throw new RangeError(`fontWeight ${fontWeight}: ${tooHeavy}`);
  }
  return {
    ...textStyle(isTeaching ? 'var(--teach)' : 'var(--jp)', fontSize, {
      height: japaneseHeights[role],
      ...(color === undefined ? {} : { color }),
      ...(fontWeight === undefined ? {} : { fontWeight }),
    }),
    fontFeatureSettings: "'palt'",
  };
}

const tooSmall =
  'Japanese is never set below 12.0px. The constraint is kanji stroke density, not character size: at this size a twelve-stroke glyph is a smudge while latin is merely small.';
const tooHeavy =
  'The teaching face loads at weight 400 only, so a heavier request is synthesised, and a synthesised weight smears exactly the stroke junctions being studied. Emphasise with size.';

/**
 * Options left undefined get no key, so spreading the result over another style does not wipe what
 * stood there. A size of 20 becomes 1.25rem and so follows the root font size.
 */
function textStyle(fontFamily: string, size: number, options: TextOptions): CSSProperties {
  const { color, fontWeight, height, letterSpacing, tabular } = options;
  return {
    fontFamily,
    fontSize: `${size / 16}rem`,
    ...(color === undefined ? {} : { color }),
    ...(fontWeight === undefined ? {} : { fontWeight }),
    ...(height === undefined ? {} : { lineHeight: height }),
    ...(letterSpacing === undefined ? {} : { letterSpacing }),
    ...(tabular ? { fontVariantNumeric: 'tabular-nums' } : {}),
  };
}
