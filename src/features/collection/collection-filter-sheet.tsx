import { useId, useState } from 'react';

import { Button } from '../../core/design/components/button';
import { FilterPill } from '../../core/design/components/level-filter';
import { stageNames } from '../../core/design/components/study-badges';
import type { Close } from '../../core/design/overlay/overlays';
import { SheetContent } from '../../core/design/overlay/sheet-content';
import { SrsStage } from '../../core/models/dictionary';
import { JlptLevel } from '../../core/models/jlpt-level';
import { both, useText, type Both } from '../../core/text/language';
import { CollectionFilters, CollectionFlag, CollectionSort } from './collection-filters';

import styles from './collection.module.css';

export const filterSheetTitle = both('Narrow the list', 'Persempit daftarnya');

const flagNames: Readonly<Record<CollectionFlag, Both>> = {
  leech: both('Difficult', 'Sulit'),
  suspended: both('Paused', 'Dijeda'),
  buried: both('Off today', 'Libur hari ini'),
};
const sortNames: Readonly<Record<CollectionSort, Both>> = {
  recent: both('Recent', 'Terbaru'),
  due: both('Due', 'Jatuh tempo'),
  level: both('Level', 'Level'),
  mastered: both('Mastered', 'Dikuasai'),
};

/** Changes a copy of the filters. Nothing is searched until the learner wants the results. */
export function CollectionFilterSheet({
  filters,
  close,
}: {
  filters: CollectionFilters;
  close: Close<CollectionFilters>;
}) {
  const t = useText();
  const [draft, setDraft] = useState(filters);
  const all = t('All', 'Semua');
  const buttons = (
    <div className={styles.sheetButtons}>
      <Button look="line" onTap={() => setDraft(new CollectionFilters())}>
        {t('Clear all', 'Kosongkan semua')}
      </Button>
      <Button onTap={() => close(draft)}>{t('Show results', 'Tampilkan hasil')}</Button>
    </div>
  );
  return (
    <SheetContent title={t(filterSheetTitle)} footer={buttons}>
      <CollectionFilterGroup
        caption="Level"
        all={all}
        options={JlptLevel.members.map((level) => [level, JlptLevel.wire[level]])}
        value={draft.level}
        onSelect={(level) => setDraft(draft.copy({ level }))}
      />
      <CollectionFilterGroup
        caption={t('Stage', 'Tahap')}
        all={t('All stages', 'Semua tahap')}
        options={SrsStage.members.map((stage) => [stage, t(stageNames[stage])])}
        value={draft.stage}
        onSelect={(stage) => setDraft(draft.copy({ stage }))}
      />
      <CollectionFilterGroup
        caption="Status"
        all={all}
        options={CollectionFlag.members.map((flag) => [flag, t(flagNames[flag])])}
        value={draft.flag}
        onSelect={(flag) => setDraft(draft.copy({ flag }))}
      />
      <CollectionFilterGroup
        caption={t('Sort', 'Urutkan')}
        options={CollectionSort.members.map((sort) => [sort, t(sortNames[sort])])}
        value={draft.sort}
        onSelect={(sort) => sort && setDraft(draft.copy({ sort }))}
      />
    </SheetContent>
  );
}

/** `all` chooses none of them, as does another tap on the chosen one. */
function CollectionFilterGroup<T extends string>({
  caption,
  all,
  options,
  value,
  onSelect,
}: {
  caption: string;
  all?: string;
  options: readonly (readonly [value: T, label: string])[];
  value: T | null;
  onSelect: (value: T | null) => void;
}) {
  const name = useId();
  return (
    <fieldset className={styles.filterGroup} aria-labelledby={name}>
      <p id={name}>{caption}</p>
      <div>
        {all && <FilterPill label={all} selected={value === null} onTap={() => onSelect(null)} />}
        {options.map(([option, label]) => (
          <FilterPill
            key={option}
            label={label}
            selected={option === value}
            onTap={() => onSelect(option === value ? null : option)}
          />
        ))}
      </div>
    </fieldset>
  );
}
