import { provider } from '../../../core/account/provider';
import { controller, Notifier } from '../../../core/state/notifier';
import { MasteryPointType, type MasteryPoint } from './review-statistics';

/** The kind of points to show, or null for all. */
class MasteryFilter extends Notifier<MasteryPointType | null> {
  build(): MasteryPointType | null {
    return null;
  }

  /** The chosen kind, chosen again, shows all. */
  selectMasteryKind(kind: MasteryPointType): void {
    this.state = this.state === kind ? null : kind;
  }
}

export const masteryFilter = provider(
  'masteryFilter',
  controller(() => new MasteryFilter()),
);

export const masteryKindsPresent = (points: readonly MasteryPoint[]): readonly MasteryPointType[] =>
  MasteryPointType.members.filter(
    (kind) => kind !== 'unknown' && points.some(({ pointType }) => pointType === kind),
  );

export const pointsOfKind = (
  points: readonly MasteryPoint[],
  kind: MasteryPointType | null,
): readonly MasteryPoint[] =>
  kind === null ? points : points.filter(({ pointType }) => pointType === kind);

/** Without the kind that a key begins with: vocab:食べる is 食べる. */
export function pointDisplayText(pointKey: string): string {
  const name = pointKey.slice(pointKey.indexOf(':') + 1);
  return name === '' ? pointKey : name;
}
