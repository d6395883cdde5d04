import { memo } from 'react';

import { classes } from '../../../core/design/components/classes';
import { JpText } from '../../../core/design/components/jp-text';
import { Pressable } from '../../../core/design/components/pressable';
import { useScope, useWatch } from '../../../core/state/react';
import { lookupController } from './lookup-controller';
import type { LookupToken } from './text-analysis';

import styles from './text-lookup.module.css';

/** The text itself; each of its words can be pressed. */
export function LookupTokenChips({ tokens }: { tokens: readonly LookupToken[] }) {
  const scope = useScope();
  const selectedIndex = useWatch(lookupController, (state) => state.selectedIndex);
  return (
    <div className={styles.tokens}>
      {inUnits(tokens).map((unit) => (
        <span key={unit[0]?.[0]} className={styles.unit}>
          {unit.map(([index, token]) => (
            <LookupTokenChip
              key={index}
              token={token}
              selected={index === selectedIndex}
              onTap={() => scope.control(lookupController).selectLookupToken(index)}
            />
          ))}
        </span>
      ))}
    </div>
  );
}

type Placed = readonly [index: number, token: LookupToken];

/** No line begins with a full stop. */
function inUnits(tokens: readonly LookupToken[]): readonly (readonly Placed[])[] {
  const units: Placed[][] = [];
  for (const placed of tokens.entries()) {
    const word = closing.test(placed[1].text) ? units.at(-1) : undefined;
    if (word) word.push(placed);
    else units.push([placed]);
  }
  return units;
}

const closing = /^[、。，．！？」』）…]/;

/** A text may have hundreds of them, of which a press changes two. */
const LookupTokenChip = memo(
  ({ token, selected, onTap }: { token: LookupToken; selected: boolean; onTap: () => void }) => {
    const { text, reading, word, isGrammar } = token;
    const color = word ? 'var(--ink)' : isGrammar ? 'var(--inkFaint)' : 'var(--inkMuted)';
    return (
      <Pressable
        feel="chip"
        selected={selected}
        lang="ja"
        aria-label={text}
        className={classes(styles.token, word ? styles.known : !isGrammar && styles.unknown)}
        onTap={onTap}
      >
        <JpText
          text={text}
          reading={reading}
          level={word?.jlptLevel ?? 'n5'}
          slot="carrier"
          size={18}
          color={color}
        />
      </Pressable>
    );
  },
  (before, after) => before.token === after.token && before.selected === after.selected,
);
