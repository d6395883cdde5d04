import { useState } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { Segments } from '../../../core/design/components/segments';
import { DensityHint } from '../../../core/design/density';
import { textDecreaseIcon, textIncreaseIcon } from '../../../core/design/icons/catalogue';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { ReadingTextSize, type ReadingDisplayMode } from '../../../core/models/settings';
import { preferences } from '../../../core/preferences/definitions';
import type { Preference } from '../../../core/preferences/preference';
import { usePreference } from '../../../core/preferences/preferences';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { PassageLook } from './passage-text';
import { availableDisplayModes, effectiveDisplayMode } from './passage-words';

import styles from './passage.module.css';

export interface PassageLookChoice extends PassageLook {
  readonly chooseDisplay: (display: ReadingDisplayMode) => void;
  readonly chooseTextSize: (size: ReadingTextSize) => void;
  /** The learner wants readings, and this text has none. */
  readonly isUnavailable: boolean;
}

/** How the learner likes to read, as far as a text of this level can be shown so. */
export function usePassageLook(level: JlptLevel): PassageLookChoice {
  const [chosen, chooseDisplay] = useChoice(preferences.readingDisplay);
  const [textSize, chooseTextSize] = useChoice(preferences.readingTextSize);
  const display = effectiveDisplayMode(chosen, level);
  return { display, textSize, chooseDisplay, chooseTextSize, isUnavailable: display !== chosen };
}

/** Holds on this page also when the account cannot be told: many read without a connection. */
function useChoice<T>(preference: Preference<T>): [T, (value: T) => void] {
  const scope = useScope();
  const stored = usePreference(preference);
  const [chosen, keep] = useState<{ readonly value: T } | null>(null);
  const choose = (value: T) => {
    keep({ value });
    scope.control(settingsSyncControllerProvider).writeSyncedPreference(value, preference);
  };
  return [chosen ? chosen.value : stored, choose];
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
  const step = (by: number) => {
    const next = sizes[place + by];
    return next && (() => onSelect(next));
  };
  const [smaller, larger] = [step(-1), step(1)];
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
        onTap={smaller}
      />
      <IconButton
        icon={textIncreaseIcon}
        size={20}
        label={t('Larger text', 'Besarkan teks')}
        disabled={!larger}
        onTap={larger}
      />
    </fieldset>
  );
}
