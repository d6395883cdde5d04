import type { ReactNode } from 'react';

import type { AnswerOptionState } from '../../models/design';
import { both, useText, type Both } from '../../text/language';
import { checkIcon, chevronRightIcon, closeIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { classes } from './classes';
import { Pressable } from './pressable';
import { Spinner } from './spinner';

import styles from './answer-option-tile.module.css';

export type AnswerOptionSize = 'base' | 'large';

interface AnswerOptionTileProps {
  readonly state: AnswerOptionState;
  /** Gives the letter: 0 is A. */
  readonly index?: number | undefined;
  readonly caption?: string | undefined;
  readonly size?: AnswerOptionSize;
  /** A button is read aloud in one voice: that of its own language, whatever stands on it. */
  readonly lang?: 'ja' | undefined;
  readonly onTap?: (() => void) | undefined;
  readonly children: ReactNode;
}

/** One answer to choose from, and afterwards what became of it. */
export function AnswerOptionTile({
  state,
  index,
  caption,
  size = 'base',
  lang,
  onTap,
  children,
}: AnswerOptionTileProps) {
  const canTap = (state === 'idle' || state === 'selected') && !!onTap;
  return (
    <Pressable
      lang={lang}
      aria-disabled={!canTap}
      selected={selectedStates.includes(state)}
      className={classes(styles.tile, styles[state], styles[size], !!caption && styles.tall)}
      onTap={onTap}
    >
      <Marker state={state} index={index} />
      <span className={styles.text}>
        {children}
        {caption && <span className={styles.caption}>{caption}</span>}
      </span>
    </Pressable>
  );
}

/** What became of an answer that is no option any more: the keyboard passes it by. */
export const GivenAnswerTile = ({
  state,
  children,
}: Pick<AnswerOptionTileProps, 'state' | 'children'>) => (
  <div className={classes(styles.tile, styles[state])}>
    <Marker state={state} />
    <span className={styles.text}>{children}</span>
  </div>
);

const selectedStates: readonly AnswerOptionState[] = ['selected', 'pending', 'correct', 'wrong'];

/** Colours alone would tell nothing to those who hear the page. */
const marks: { readonly [state in AnswerOptionState]?: readonly [IconSource, Both?] } = {
  selected: [checkIcon],
  correct: [checkIcon, both('Right', 'Benar')],
  wrong: [closeIcon, both('Wrong', 'Salah')],
  missed: [chevronRightIcon, both('Right answer', 'Jawaban benar')],
};

function Marker({ state, index }: Pick<AnswerOptionTileProps, 'state' | 'index'>) {
  const t = useText();
  const [icon, label] = marks[state] ?? [];
  return (
    <span className={styles.marker}>
      {state === 'pending' ? (
        <Spinner size={14} />
      ) : icon ? (
        <Icon of={icon} size={16} label={label && t(label)} />
      ) : (
        index !== undefined && String.fromCharCode(65 + index)
      )}
    </span>
  );
}
