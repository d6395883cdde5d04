/*
 * Lets the teacher pick the kind of target for a new task, its amount and, for kinds that have
 * one, its level. It keeps no state: each control hands a changed copy of the task to onChange,
 * and the caller passes it back in as the new task. Limits, unit and label come from the entry for
 * the kind in targetKinds.
 */
import { FilterPill, LevelFilterStrip } from '../../../core/design/components/level-filter';
import { Slider } from '../../../core/design/components/slider';
import {
  articleIcon,
  drawIcon,
  languageJapaneseKanaIcon,
  libraryBooksIcon,
  lightbulbIcon,
  menuBookIcon,
  quizIcon,
  styleIcon,
  translateIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import { targetKinds, type AssignmentTargetKind } from '../data/target-kinds';
import { withKind, type NewTask } from './new-task';

import styles from './teach.module.css';

/**
 * Partial on purpose of the type: a kind without an entry here is drawn with articleIcon.
 */
const icons: Readonly<Partial<Record<AssignmentTargetKind, IconSource>>> = {
  srsWordsMastered: styleIcon,
  srsKanaMastered: languageJapaneseKanaIcon,
  wordsCollected: libraryBooksIcon,
  quizPass: quizIcon,
  readingPassages: menuBookIcon,
  translatePassages: translateIcon,
  drawKanji: drawIcon,
  lessonsCompleted: lightbulbIcon,
};

/**
 * Worked out once when the module loads, in the order of targetKinds. A task may still have a kind
 * that is not offered: the slider works for it, but no pill is selected.
 */
const offered = Array.from(targetKinds).filter(([, { isOffered }]) => isOffered);

/** What there is to reach, how much of it, and of which level. */
export function TargetChoice({
  task,
  onChange,
}: {
  task: NewTask;
  onChange: (task: NewTask) => void;
}) {
  const t = useText();
  const target = targetKinds.get(task.kind);
  // An unknown kind has no maximum and no unit, so the whole field set is left out, pills
  // included.
  if (!target) return null;
  // A level of null stands for all levels.
  const { threshold, level } = task;
  // The unit is asked for with the number, so its wording can follow the threshold. It is used
  // both for the visible text and for the one read out.
  const unit = t(target.unit(threshold));
  return (
    <fieldset className={styles.target}>
      <legend>Target</legend>
      <div className={styles.kinds}>
        {offered.map(([kind, { label }]) => (
          <FilterPill
            key={kind}
            label={t(label)}
            leading={<Icon of={icons[kind] ?? articleIcon} size={18} />}
            selected={kind === task.kind}
            onTap={() => onChange(withKind(task, kind))}
          />
        ))}
      </div>
      <Slider
        label="Target"
        loud={
          <>
            <strong>{threshold}</strong> {unit}
          </>
        }
        min={1}
        max={target.max}
        value={threshold}
        valueText={`${threshold} ${unit}`}
        onChange={(value) => onChange({ ...task, threshold: value })}
      />
      {target.hasLevel && (
        <LevelFilterStrip
          level={level}
          showAll
          allSelected={level === null}
          onAll={() => onChange({ ...task, level: null })}
          onSelect={(one) => onChange({ ...task, level: one })}
        />
      )}
    </fieldset>
  );
}
