import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { checkCircleIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ocrController } from './ocr-controller';
import type { OcrLine } from './ocr-lines';
import type { LineActions } from './use-line-actions';

import styles from './camera.module.css';

/** The lines of the picture as rows, in the order in which they are read. */
export function RecognizedLinesList({ actions }: { actions: LineActions }) {
  const { lines, selection } = useWatch(ocrController);
  return (
    <div className={styles.lines}>
      {lines.map((line) => (
        <RecognizedLineRow
          key={line.index}
          line={line}
          count={lines.length}
          selected={selection.has(line.index)}
          actions={actions}
        />
      ))}
    </div>
  );
}

function RecognizedLineRow({
  line: { index, text },
  count,
  selected,
  actions,
}: {
  line: OcrLine;
  count: number;
  selected: boolean;
  actions: LineActions;
}) {
  const t = useText();
  const place = t(`Line ${index + 1} of ${count}`, `Baris ${index + 1} dari ${count}`);
  return (
    <Pressable
      className={classes(styles.line, selected && styles.selected)}
      selected={selected}
      aria-label={text.trim() ? `${place}. ${text.trim()}` : place}
      onTap={() => actions.tapLine(index)}
      onLongPress={() => actions.holdLine(index)}
    >
      <span className={styles.number}>{index + 1}</span>
      <span lang="ja" className={styles.text}>
        {text}
      </span>
      <Icon of={selected ? checkCircleIcon : chevronRightIcon} size={20} />
    </Pressable>
  );
}
