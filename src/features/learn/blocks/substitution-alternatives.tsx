import { Pressable } from '../../../core/design/components/pressable';
import { LessonJapaneseText } from './lesson-japanese-text';
import type { SubstitutionAlternative } from './pattern-matrix';

import styles from './pattern-matrix.module.css';

/** What else could stand there. */
export const SubstitutionAlternatives = ({
  alternatives = [],
  chosen,
  showTranslation,
  onPick,
}: {
  alternatives: readonly SubstitutionAlternative[] | undefined;
  chosen: number;
  showTranslation: boolean;
  onPick: (index: number) => void;
}) => (
  <div className={styles.alternatives}>
    {alternatives.map(({ japanese, reading, romaji, translation }, index) => (
      <Pressable
        key={index}
        selected={index === chosen}
        className={styles.alternative}
        onTap={() => onPick(index)}
      >
        <LessonJapaneseText text={japanese} reading={reading} romaji={romaji} slot="isolated" />
        {showTranslation && <span>{translation}</span>}
      </Pressable>
    ))}
  </div>
);
