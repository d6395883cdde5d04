import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { leadingMarks } from './leading-marks';
import {
  chosenAlternative,
  splitPatternTemplate,
  type PatternMatrixBlock,
  type SlotChoices,
} from './pattern-matrix';

import styles from './pattern-matrix.module.css';

/** The frame, and in it the words that can be swapped. */
export function PatternSentence({
  block,
  choices,
  openSlot,
  onTap,
}: {
  block: PatternMatrixBlock;
  choices: SlotChoices;
  openSlot: number | null;
  onTap: (slot: number) => void;
}) {
  const parts = splitPatternTemplate(block);
  const marksAfter = (index: number) => {
    const [slot, text] = [parts[index], parts[index + 1]];
    return typeof slot === 'number' && typeof text === 'string' ? leadingMarks(text) : '';
  };
  return (
    <div lang="ja" className={styles.sentence}>
      {parts.map((part, index) =>
        typeof part === 'string' ? (
          <span key={index}>{part.slice(marksAfter(index - 1).length)}</span>
        ) : (
          <span key={index} className={styles.slot}>
            <ChoiceTile selected={part === openSlot} onTap={() => onTap(part)}>
              {chosenAlternative(block, choices, part)?.japanese}
            </ChoiceTile>
            {marksAfter(index)}
          </span>
        ),
      )}
    </div>
  );
}
