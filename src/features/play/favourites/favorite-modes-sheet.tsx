import { useState } from 'react';

import { ReadingView } from '../../../core/data/status/reading-view';
import { Button } from '../../../core/design/components/button';
import { FilterPill } from '../../../core/design/components/level-filter';
import { LoadingStateView } from '../../../core/design/components/states';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useNotifier } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import {
  modePreferenceControllerProvider,
  mostPinned,
  savingModes,
} from '../data/mode-preferences';
import { liveModes, versusModeLabel, type VersusMode } from '../versus/modes';

import styles from './favourites.module.css';

/** Lets a learner say beforehand what a ranked series shall be about. */
export function FavoriteModesSheet({ onSaved }: { onSaved: () => void }) {
  const t = useText();
  const [{ known }, preferences] = useNotifier(modePreferenceControllerProvider);
  const isSaving = useIsBusy(savingModes);
  const [changed, change] = useState<readonly VersusMode[] | null>(null);
  const isUnlocked = known?.value.unlocked ?? false;
  const save = async () => {
    if (changed && (await preferences.save(changed))) onSaved();
  };
  return (
    <SheetContent
      title={t('Favorite modes', 'Mode favorit')}
      footer={
        <Button wide disabled={!isUnlocked || !changed || isSaving} onTap={() => void save()}>
          {t('Save', 'Simpan')}
        </Button>
      }
    >
      <ReadingView
        of={modePreferenceControllerProvider}
        skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
      >
        {({ preferredModes, unlocked }) => (
          <ModeChoice pinned={changed ?? preferredModes} isUnlocked={unlocked} onChange={change} />
        )}
      </ReadingView>
    </SheetContent>
  );
}

function ModeChoice({
  pinned,
  isUnlocked,
  onChange,
}: {
  pinned: readonly VersusMode[];
  isUnlocked: boolean;
  onChange: (pinned: readonly VersusMode[]) => void;
}) {
  const t = useText();
  const overlays = useOverlays();
  const toggle = (mode: VersusMode) => {
    if (pinned.includes(mode)) onChange(pinned.filter((one) => one !== mode));
    else if (pinned.length < mostPinned) onChange([...pinned, mode]);
    else overlays.notice(full, undefined, 'upper');
  };
  return (
    <div className={styles.modes}>
      <p>{t(isUnlocked ? unlockedText : lockedText)}</p>
      <p className={styles.count}>
        {t(`${pinned.length}/${mostPinned} pinned`, `${pinned.length}/${mostPinned} disematkan`)}
      </p>
      <fieldset aria-label={t('Favorite modes', 'Mode favorit')}>
        {liveModes.map((mode) => (
          <FilterPill
            key={mode}
            label={t(versusModeLabel(mode))}
            selected={pinned.includes(mode)}
            enabled={isUnlocked}
            onTap={() => toggle(mode)}
          />
        ))}
      </fieldset>
    </div>
  );
}

const full = both(
  'Unpin one of your 3 modes to add another.',
  'Lepas salah satu dari 3 mode untuk menambah yang lain.',
);
const unlockedText = both(
  'Pin up to 3 modes. They become your vote at the start of every ranked series.',
  'Sematkan sampai 3 mode. Mode itu otomatis jadi pilihanmu di awal tiap rangkaian ranked.',
);
const lockedText = both(
  'Reach Platinum IV to pin favorite modes and skip the vote at the start of each series.',
  'Capai Platinum IV untuk menyematkan mode favorit dan melewati pemilihan di awal rangkaian.',
);
