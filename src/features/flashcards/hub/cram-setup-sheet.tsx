import { useState } from 'react';

import { useChosenLevel } from '../../../core/account/chosen-level';
import { Button } from '../../../core/design/components/button';
import { LevelFilterStrip } from '../../../core/design/components/level-filter';
import { Pressable } from '../../../core/design/components/pressable';
import {
  allInclusiveIcon,
  layersIcon,
  priorityHighIcon,
  radioButtonCheckedIcon,
  radioButtonUncheckedIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useOverlays, type Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { both, useText, type Both } from '../../../core/text/language';
import type { CramScope } from '../types';

import styles from './cram-setup-sheet.module.css';

export interface CramChoice {
  readonly scope: CramScope;
  /** Only with the scope "level". */
  readonly level: JlptLevel | null;
}

const startCram = both('Start cram', 'Mulai sesi bebas');

/** Asks what to drill; nothing when the learner changes their mind. */
export function useCramSetup(): () => Promise<CramChoice | undefined> {
  const t = useText();
  const overlays = useOverlays();
  return () =>
    overlays.sheet<CramChoice>(t(startCram), (close) => <CramSetupSheet close={close} />);
}

const scopes: readonly (readonly [CramScope, IconSource, Both])[] = [
  ['all', allInclusiveIcon, both('Your whole collection', 'Seluruh koleksimu')],
  ['leeches', priorityHighIcon, both('Difficult cards (leeches)', 'Kartu sulit (leech)')],
  ['level', layersIcon, both('One JLPT level', 'Satu level JLPT')],
];

function CramSetupSheet({ close }: { close: Close<CramChoice> }) {
  const t = useText();
  const [scope, setScope] = useState<CramScope>('all');
  const [chosen, setLevel] = useChosenLevel();
  const level = scope === 'level' ? chosen : null;
  const code = level && JlptLevel.wire[level];
  return (
    <SheetContent
      title={t(startCram)}
      footer={
        <Button wide onTap={() => close({ scope, level })}>
          {code ? t(`Start ${code}`, `Mulai ${code}`) : t(startCram)}
        </Button>
      }
    >
      <p className={styles.about}>
        {t(
          'Drill any cards without moving your schedule. A cram session earns no XP.',
          'Latih kartu mana saja tanpa mengubah jadwal review. Sesi ini tidak memberi XP.',
        )}
      </p>
      {scopes.map(([one, icon, label]) => (
        <CramScopeOption
          key={one}
          icon={icon}
          label={t(label)}
          selected={one === scope}
          onTap={() => setScope(one)}
        />
      ))}
      {scope === 'level' && (
        <div className={styles.levels}>
          <LevelFilterStrip level={chosen} onSelect={setLevel} />
        </div>
      )}
    </SheetContent>
  );
}

const CramScopeOption = ({
  icon,
  label,
  selected,
  onTap,
}: {
  icon: IconSource;
  label: string;
  selected: boolean;
  onTap: () => void;
}) => (
  <Pressable className={styles.option} selected={selected} onTap={onTap}>
    <Icon of={icon} size={20} />
    <span>{label}</span>
    <Icon of={selected ? radioButtonCheckedIcon : radioButtonUncheckedIcon} size={20} />
  </Pressable>
);
