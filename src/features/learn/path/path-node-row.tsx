import { memo } from 'react';

import { classes } from '../../../core/design/components/classes';
import { MixedText } from '../../../core/design/components/mixed-text';
import { Pressable } from '../../../core/design/components/pressable';
import { Seal } from '../../../core/design/components/seal';
import { chevronRightIcon, lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { PathRailPainter, railSway } from '../../../core/design/painters/path-rail-painter';
import type { InkTone } from '../../../core/models/learn';
import { useText } from '../../../core/text/language';
import { nodeIcons, nodeLockText, nodeSummaryLine } from './node-copy';
import type { PathNode } from './path-nodes';

import styles from './path-node.module.css';

interface PathNodeRowProps {
  readonly index: number;
  readonly nodes: readonly PathNode[];
  readonly activeIndex: number;
  readonly onOpen: (node: PathNode) => void;
}

/** A stretch of the path, with a node on it and what stands there. */
export function PathNodeRow({ index, nodes, activeIndex, onOpen }: PathNodeRowProps) {
  const node = nodes[index];
  if (!node) return null;
  const isActive = index === activeIndex;
  const way = (from: number) => railTone(nodes, from, activeIndex);
  return (
    <div data-node={index} className={styles.node}>
      <div className={styles.rail}>
        <PathRailPainter
          index={index}
          nodeCenterY={19}
          above={index > 0 ? way(index - 1) : null}
          below={index < nodes.length - 1 ? way(index) : null}
        />
        <span className={styles.place} style={{ translate: `${railSway(index)}px` }}>
          <PathNodeBadge node={node} isActive={isActive} />
        </span>
      </div>
      <PathNodeCard node={node} isActive={isActive} onOpen={onOpen} />
    </div>
  );
}

/** Of the way from one node to the next. */
function railTone(nodes: readonly PathNode[], from: number, activeIndex: number): InkTone {
  if (from + 1 === activeIndex) return 'flowing';
  return nodes[from]?.state.status === 'done' ? 'cleared' : 'ahead';
}

function PathNodeBadge({ node, isActive }: { node: PathNode; isActive: boolean }) {
  const { kind, state } = node;
  const { status } = state;
  return (
    <>
      {isActive && <span className={styles.halo} />}
      {status === 'done' ? (
        <Seal glyph={kind === 'lesson' ? '済' : '秀'} />
      ) : (
        <span className={classes(styles.badge, styles[status], isActive && styles.here)}>
          <Icon of={nodeIcons[kind]} size={14} />
        </span>
      )}
    </>
  );
}

interface PathNodeCardProps {
  readonly node: PathNode;
  readonly isActive: boolean;
  readonly onOpen: (node: PathNode) => void;
}

const PathNodeCard = memo(function PathNodeCard({ node, isActive, onOpen }: PathNodeCardProps) {
  const t = useText();
  const { status } = node.state;
  const isLocked = status === 'locked';
  const label = node.kind === 'checkpoint' ? 'Checkpoint' : node.title;
  const lockText = nodeLockText(node.state);
  const content = (
    <>
      <span className={styles.title}>
        <span>
          <MixedText text={label} />
        </span>
        {isActive ? (
          <em>{t('You are here', 'Kamu di sini')}</em>
        ) : (
          <Icon of={isLocked ? lockIcon : chevronRightIcon} size={18} />
        )}
      </span>
      <small>{t(nodeSummaryLine(node))}</small>
      {status === 'done' && <span className="visually-hidden">{t('Done', 'Selesai')}</span>}
      {lockText && (
        <small className={styles.lock}>
          <MixedText text={t(lockText)} />
        </small>
      )}
    </>
  );
  if (isLocked) return <div className={classes(styles.card, styles.closed)}>{content}</div>;
  return (
    <Pressable
      feel="card"
      className={classes(styles.card, isActive && styles.next)}
      onTap={() => onOpen(node)}
    >
      {content}
    </Pressable>
  );
});
