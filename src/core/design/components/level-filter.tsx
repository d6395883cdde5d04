/*
 * Builds a row of toggle pills for choosing a level, on top of one general pill that other lists
 * can use too. The strip holds no selection: the caller passes in what is selected, a tap goes
 * back through a callback, and the pills change once the caller renders again with new props.
 */
import type { ReactNode } from 'react';

import { JlptLevel } from '../../models/jlpt-level';
import { formatCount } from '../../text/format';
import { useText, useUiLocale } from '../../text/language';
import { LevelDot } from './badges';
import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './level-filter.module.css';

/** One of several ways to narrow a list. */
export function FilterPill({
  label,
  selected,
  enabled = true,
  onTap,
  leading,
  count,
}: {
  label: string;
  selected: boolean;
  enabled?: boolean;
  /**
   * Without a handler the pill is disabled, even if `enabled` is true.
   */
  onTap?: (() => void) | undefined;
  leading?: ReactNode;
  /** How much there is of it. */
  count?: number;
}) {
  // Needed only for the count, which is shown even when it is 0; only undefined leaves it out.
  const locale = useUiLocale();
  return (
    <Pressable
      feel="chip"
      selected={selected}
      disabled={!enabled || !onTap}
      className={classes(styles.pill, selected && styles.selected)}
      onTap={onTap}
    >
      {leading}
      {label}
      {count !== undefined && <span className={styles.count}>{formatCount(count, locale)}</span>}
    </Pressable>
  );
}

/**
 * `selected`, `enabled` and `onTap` pass through untouched; only the label and the dot come from
 * the level.
 */
function LevelPill({
  level,
  ...rest
}: {
  level: JlptLevel;
  selected: boolean;
  enabled?: boolean;
  onTap: () => void;
}) {
  return (
    <FilterPill {...rest} label={JlptLevel.wire[level]} leading={<LevelDot level={level} />} />
  );
}

/** Narrows a list to one level. */
export function LevelFilterStrip({
  level,
  onSelect,
  showAll = false,
  allSelected = false,
  onAll,
  enabled = true,
  offered = JlptLevel.members,
  label,
}: {
  /**
   * With null no level is marked.
   */
  level: JlptLevel | null;
  onSelect: (level: JlptLevel) => void;
  showAll?: boolean;
  /**
   * Wins over `level`: while it is true no level pill is marked, so "All" and a level are never
   * selected together.
   */
  allSelected?: boolean;
  /**
   * With `showAll` but without this, the "All" pill is visible but disabled.
   */
  onAll?: () => void;
  enabled?: boolean;
  /** The others are shown, but cannot be chosen. */
  offered?: readonly JlptLevel[];
  /** What it is called when it is read aloud. */
  label?: string;
}) {
  const t = useText();
  return (
    <fieldset className={styles.strip} aria-label={label ?? t('JLPT level', 'Level JLPT')}>
      {showAll && (
        <FilterPill
          label={t('All', 'Semua')}
          selected={allSelected}
          enabled={enabled}
          onTap={onAll}
        />
      )}
      {JlptLevel.members.map((one) => (
        <LevelPill
          key={one}
          level={one}
          selected={!allSelected && one === level}
          enabled={enabled && offered.includes(one)}
          onTap={() => onSelect(one)}
        />
      ))}
    </fieldset>
  );
}
