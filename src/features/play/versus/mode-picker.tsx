import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { Segments } from '../../../core/design/components/segments';
import { groupIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { useText } from '../../../core/text/language';
import { mostPlayers, versusModeLabel, type LiveMode } from './modes';

import styles from './versus.module.css';

export function ModePicker({
  modes,
  selected,
  onSelect,
}: {
  modes: readonly LiveMode[];
  selected: LiveMode;
  onSelect: (mode: LiveMode) => void;
}) {
  const t = useText();
  return (
    <fieldset>
      <legend className={styles.label}>{t('Choose a mode', 'Pilih mode')}</legend>
      <div className={styles.modes}>
        {modes.map((mode) => (
          <ChoiceTile
            key={mode}
            selected={mode === selected}
            label={t(versusModeLabel(mode))}
            caption={
              <span className={styles.players}>
                <Icon of={groupIcon} size={16} />
                2-{mostPlayers[mode]}
              </span>
            }
            onTap={() => onSelect(mode)}
          >
            {t(versusModeLabel(mode))}
          </ChoiceTile>
        ))}
      </div>
    </fieldset>
  );
}

const levels = JlptLevel.members.map((value) => ({ value, label: JlptLevel.wire[value] }));

export function VersusLevelPicker({
  selected,
  onSelect,
}: {
  selected: JlptLevel;
  onSelect: (level: JlptLevel) => void;
}) {
  const t = useText();
  const label = t('JLPT level', 'Level JLPT');
  return (
    <div className={styles.levels}>
      <p className={styles.label}>{label}</p>
      <Segments wide label={label} options={levels} value={selected} onSelect={onSelect} />
    </div>
  );
}
