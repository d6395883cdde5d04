import type { ReactNode, Ref } from 'react';

import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './choice-tile.module.css';

interface ChoiceTileProps {
  readonly selected?: boolean | undefined;
  /** Matters less than its neighbours. */
  readonly quiet?: boolean;
  /** What stood here was taken away; its place is kept. */
  readonly dashed?: boolean;
  readonly caption?: ReactNode;
  readonly onTap?: (() => void) | undefined;
  /** What it is called when it is read aloud, where its text would not do. */
  readonly label?: string;
  readonly children: ReactNode;
}

/** A small thing to pick: a character, a reading, a word of a sentence, a way to play. */
export function ChoiceTile(props: ChoiceTileProps) {
  const { selected, quiet, dashed, caption, onTap, label, children } = props;
  const className = classes(
    styles.tile,
    selected && styles.selected,
    quiet && styles.quiet,
    dashed && styles.dashed,
  );
  const content = (
    <>
      <span>{children}</span>
      {caption && <span className={styles.caption}>{caption}</span>}
    </>
  );
  if (dashed) {
    return (
      <span className={className} aria-hidden="true">
        {content}
      </span>
    );
  }
  if (!onTap) return <span className={className}>{content}</span>;
  return (
    <Pressable className={className} selected={selected} aria-label={label} onTap={onTap}>
      {content}
    </Pressable>
  );
}

/** Tiles side by side, in as many lines as they need. */
export const ChoiceTiles = ({
  label,
  ref,
  children,
}: {
  label?: string;
  ref?: Ref<HTMLFieldSetElement>;
  children: ReactNode;
}) => (
  <fieldset ref={ref} className={styles.tiles} aria-label={label}>
    {children}
  </fieldset>
);
