import { LevelFilterStrip } from '../design/components/level-filter';
import type { JlptLevel } from '../models/jlpt-level';
import type { PracticePhase } from '../models/lesson';

/** The level to practise, as long as nothing has begun. */
export const PracticeSetupPanel = ({
  level,
  onChange,
  phase,
  ...rest
}: {
  level: JlptLevel;
  onChange: (level: JlptLevel) => void;
  phase: PracticePhase;
  offered?: readonly JlptLevel[];
}) => <LevelFilterStrip level={level} onSelect={onChange} enabled={phase === 'setup'} {...rest} />;
