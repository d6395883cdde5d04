/*
 * Opens a sheet in which a palette is mixed from three hues and an intensity, with a live preview.
 * The hook returns a function that opens the sheet and passes on its answer. Inside, a draft
 * palette lives in component state; each slider move replaces the draft, new theme tokens are
 * derived from it, and the preview and tracks are repainted. Nothing is stored here: the draft
 * leaves only through `close`, and saving it is up to the caller.
 */
import { useMemo, useState, type CSSProperties } from 'react';

import { Button } from '../../../core/design/components/button';
import { Slider } from '../../../core/design/components/slider';
import { useOverlays, type Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { cssColor } from '../../../core/design/theme/color';
import { themeStyle } from '../../../core/design/theme/theme-scope';
import { CustomPalette, presetOf } from '../../../core/models/palettes';
import { formatDecimal } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { usePaletteTokens } from './palette-swatch';

import styles from './custom-palette-editor.module.css';

/** A palette of none: back to the preset. */
interface CustomPaletteEditorResult {
  /**
   * Null is an answer in itself, which is why the palette is wrapped in an object: the caller can
   * tell "back to preset" from a sheet closed without an answer.
   */
  readonly palette: CustomPalette | null;
}

/**
 * The starting point when no custom palette has been set. Its values lie within the slider ranges
 * below, so each thumb starts in a valid place.
 */
const firstPalette = new CustomPalette({
  baseHue: 250,
  accentHue: 20,
  sparkHue: 160,
  intensity: 1,
});

/** Lets the learner mix colours; gives nothing when they leave them as they are. */
export function usePaletteEditor() {
  // Both hooks run when the calling component renders; the returned function can then be called
  // later from an event handler.
  const t = useText();
  const overlays = useOverlays();
  return (palette: CustomPalette | null) =>
    overlays.sheet<CustomPaletteEditorResult>(title(t), (close) => (
      <CustomPaletteEditor start={palette ?? firstPalette} close={close} />
    ));
}

/** A slider takes its colour from the accent around it. */
const accented = (color: string) => ({ '--accent': color }) as CSSProperties;

/**
 * Used for the sheet itself and again for its content, so the two cannot drift apart.
 */
const title = (t: ReturnType<typeof useText>) => t('Your own palette', 'Palet racikan sendiri');

function CustomPaletteEditor({
  start,
  close,
}: {
  start: CustomPalette;
  close: Close<CustomPaletteEditorResult>;
}) {
  const t = useText();
  const locale = useUiLocale();
  // `start` only seeds the draft, and later changes to the prop are ignored. Updates go through
  // `copy`, which yields a new palette to put in state. Hues are rounded to whole numbers, and
  // intensity to three decimals to drop floating-point residue: 1.1500000000000001 times 1000
  // rounds to 1150 and is kept as 1.15.
  const [palette, change] = useState(start);
  // The memo keeps the same preset object until the draft changes, so an unrelated render doesn't
  // hand `usePaletteTokens` a new one.
  const tokens = usePaletteTokens(useMemo(() => presetOf(palette), [palette]));
  // Each tuple holds the palette field to edit, its label, and the color role used in the CSS
  // variables and tokens. `as const` keeps the names literal, so indexing by them type-checks. Hue
  // sliders end at 359 because 360 is the same hue as 0.
  const hues = [
    ['baseHue', t('Base', 'Dasar'), 'base'],
    ['accentHue', t('Accent', 'Aksi'), 'accent'],
    ['sparkHue', t('Spark', 'Kilau'), 'spark'],
  ] as const;
  return (
    <SheetContent
      title={title(t)}
      footer={
        <div className={styles.answers}>
          <Button wide onTap={() => close({ palette })}>
            {t('Use this palette', 'Pakai palet ini')}
          </Button>
          <Button look="plain" wide onTap={() => close({ palette: null })}>
            {t('Back to preset', 'Kembali ke palet bawaan')}
          </Button>
        </div>
      }
    >
      {/* Its colours are those that are being mixed, also on the tracks. */}
      <div style={themeStyle(tokens)}>
        <div className={styles.preview} aria-hidden lang="ja">
          {hues.map(([, , name]) => (
            <span key={name} style={{ background: `var(--${name})`, color: `var(--${name}On)` }}>
              あ
            </span>
          ))}
        </div>
        {hues.map(([field, label, name]) => (
          <div key={field} className={styles.row} style={accented(cssColor(tokens.colors[name]))}>
            <span>{label}</span>
            <Slider
              label={label}
              min={0}
              max={359}
              value={palette[field]}
              onChange={(hue) => change(palette.copy({ [field]: Math.round(hue) }))}
            />
          </div>
        ))}
        <div className={styles.row}>
          <span>{t('Intensity', 'Ketajaman')}</span>
          <Slider
            label={t('Intensity', 'Ketajaman')}
            min={0.4}
            max={1.6}
            step={0.05}
            value={palette.intensity}
            valueText={formatDecimal(palette.intensity, 2, locale)}
            onChange={(value) =>
              change(palette.copy({ intensity: Math.round(value * 1000) / 1000 }))
            }
          />
        </div>
      </div>
    </SheetContent>
  );
}
