import { Children, useRef, type ReactNode } from 'react';

import { useFreeHeight } from '../in-sight';
import { List } from './card';

import styles from './long-list.module.css';

/**
 * Rows one below the other, of which only those near the screen are drawn. With `rowHeight`, as high (px) as
 * most of them are, the others are not even there: for hundreds of rows that hold buttons and pictures.
 */
export function LongList({ rowHeight, children }: { rowHeight?: number; children: ReactNode }) {
  const blocks = inBlocks(Children.toArray(children));
  return (
    <div className={styles.long}>
      {blocks.map((rows, index) =>
        rowHeight === undefined ? (
          <List key={index}>{rows}</List>
        ) : (
          <Block key={index} rows={rows} rowHeight={rowHeight} isFirst={index < firstBlocks} />
        ),
      )}
    </div>
  );
}

function Block({
  rows,
  rowHeight,
  isFirst,
}: {
  rows: readonly ReactNode[];
  rowHeight: number;
  isFirst: boolean;
}) {
  const box = useRef<HTMLDivElement>(null);
  const usual = rows.length * (rowHeight + gap) - gap;
  const height = useFreeHeight(box, isFirst ? null : usual, ahead);
  const room = height === null ? { containIntrinsicHeight: `auto ${usual}px` } : { height };
  return (
    <div ref={box} style={room}>
      {height === null && <List>{rows}</List>}
    </div>
  );
}

const gap = 8;
/** As many as a screen shows at once: nobody waits for them. */
const firstBlocks = 3;
/** So far (px) from the screen rows are there: a finger that flings the list meets no hole. */
const ahead = 1500;

/** The browser watches each part that it may leave out: hundreds of rows cost more than they save. */
const blockSize = 5;
const inBlocks = (rows: readonly ReactNode[]): readonly (readonly ReactNode[])[] =>
  Array.from({ length: Math.ceil(rows.length / blockSize) }, (_, block) =>
    rows.slice(block * blockSize, (block + 1) * blockSize),
  );
