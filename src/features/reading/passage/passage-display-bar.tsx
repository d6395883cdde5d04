import { IconButton } from '../../../core/design/components/button';
import { Segments } from '../../../core/design/components/segments';
import { DensityHint } from '../../../core/design/density';
import { textDecreaseIcon, textIncreaseIcon } from '../../../core/design/icons/catalogue';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { ReadingTextSize, type ReadingDisplayMode } from '../../../core/models/settings';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { useSetting } from '../../../core/settings/use-setting';
import { useText } from '../../../core/text/language';
import type { PassageLook } from './passage-text';
import { availableDisplayModes, effectiveDisplayMode } from './passage-words';

import styles from './passage.module.css';

interface PassageLookChoice extends PassageLook {
  readonly chooseDisplay: (display: ReadingDisplayMode) => void;
  readonly chooseTextSize: (size: ReadingTextSize) => void;
  /** The learner wants readings, and this text has none. */
  readonly isUnavailable: boolean;
}

/** How the learner likes to read, as far as a text of this level can be shown so. */
export function usePassageLook(level: JlptLevel): PassageLookChoice {
  const [chosen, chooseDisplay] = useSetting(preferences.readingDisplay);
  const [textSize, chooseTextSize] = useSetting(preferences.readingTextSize);
  const display = effectiveDisplayMode(chosen, level);
  return { display, textSize, chooseDisplay, chooseTextSize, isUnavailable: display !== chosen };
}

const modeLabels: Readonly<Record<ReadingDisplayMode, string>> = {
  kanji: 'Kanji',
  furigana: 'Furigana',
  romaji: 'Romaji',
};

export function PassageDisplayBar({ level, look }: { level: JlptLevel; look: PassageLookChoice }) {
  const t = useText();
  const isHidden = usePreference(preferences.furigana) === 'off' && look.display === 'furigana';
  const hint = look.isUnavailable
    ? t(
        'Furigana is only available on N5 and N4 passages.',
        'Furigana hanya tersedia di wacana N5 dan N4.',
      )
    : isHidden && t('Furigana is hidden in Settings.', 'Furigana disembunyikan di Pengaturan.');
  return (
    <>
      {hint && (
        <DensityHint text={hint}>
          <p className={styles.hint}>{hint}</p>
        </DensityHint>
      )}
      <div className={styles.bar}>
        <Segments
          wide
          label={t('Display', 'Tampilan')}
          options={availableDisplayModes(level).map((value) => ({
            value,
            label: modeLabels[value],
          }))}
          value={look.display}
          onSelect={look.chooseDisplay}
        />
        <TextSizeStepper size={look.textSize} onSelect={look.chooseTextSize} />
      </div>
    </>
  );
}

function TextSizeStepper({
  size,
  onSelect,
}: {
  size: ReadingTextSize;
  onSelect: (size: ReadingTextSize) => void;
}) {
  const t = useText();
  const sizes = ReadingTextSize.members;
  const place = sizes.indexOf(size);
  const [smaller, larger] = [sizes[place - 1], sizes[place + 1]];
  const count = sizes.length;
  return (
    <fieldset
      className={styles.sizes}
      aria-label={t(`Text size ${place + 1} of ${count}`, `Ukuran teks ${place + 1} dari ${count}`)}
    >
      <IconButton
        icon={textDecreaseIcon}
        size={20}
        label={t('Smaller text', 'Kecilkan teks')}
        disabled={!smaller}
        onTap={() => smaller && onSelect(smaller)}
      />
      <IconButton
        icon={textIncreaseIcon}
        size={20}
        label={t('Larger text', 'Besarkan teks')}
        disabled={!larger}
        onTap={() => larger && onSelect(larger)}
      />
    </fieldset>
  );
}
