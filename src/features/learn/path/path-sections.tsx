import type { ReactNode } from 'react';

import { NorenBanner } from '../../../core/design/components/noren-banner';
import { flashlightOnIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { LearnAssessment, LearnPath, LearnUnit } from './learn-overview';
import { testOutOffer } from './node-copy';
import { PathNodeRow } from './path-node-row';
import { assessmentNode, type PathNode } from './path-nodes';
import { PathOffer } from './path-offer';

import styles from './learn-path.module.css';

interface PathSectionsProps {
  readonly path: LearnPath;
  readonly nodes: readonly PathNode[];
  readonly activeIndex: number;
  /** A lesson or an assessment was pressed. */
  readonly onOpen: (node: PathNode) => void;
}

/** One path through all units, and the exams at its end. */
export function PathSections({ path, nodes, activeIndex, onOpen }: PathSectionsProps) {
  const t = useText();
  const sizes = path.units.map((unit) => unit.lessons.length + (unit.checkpoint ? 1 : 0));
  const startOf = (unit: number) => sizes.slice(0, unit).reduce((sum, size) => sum + size, 0);
  const rows = (start: number, end: number) =>
    nodes
      .slice(start, end)
      .map((node, at) => (
        <PathNodeRow
          key={node.ref}
          index={start + at}
          nodes={nodes}
          activeIndex={activeIndex}
          onOpen={onOpen}
        />
      ));
  return (
    <>
      {path.units.map((unit, at) => {
        const [start, end] = [startOf(at), startOf(at + 1)];
        const isCurrent = start <= activeIndex && activeIndex < end;
        return (
          <PathSection
            key={unit.id}
            banner={<UnitHeader {...{ unit, isCurrent }} number={at + 1} />}
          >
            {rows(start, end)}
            {unit.testOut && !['locked', 'done'].includes(unit.state.status) && (
              <TestOutCard testOut={unit.testOut} onOpen={onOpen} />
            )}
          </PathSection>
        );
      })}
      {path.exams.length > 0 && (
        <PathSection
          banner={<NorenBanner title={t('Exams', 'Ujian')} subtitle="文法" tone="spark" />}
        >
          {rows(startOf(path.units.length), nodes.length)}
        </PathSection>
      )}
    </>
  );
}

const PathSection = ({ banner, children }: { banner: ReactNode; children: ReactNode }) => (
  <section className={styles.unit}>
    {banner}
    <div className={styles.nodes}>{children}</div>
  </section>
);

function UnitHeader({
  unit: { title, state, progressPct },
  number,
  isCurrent,
}: {
  unit: LearnUnit;
  number: number;
  isCurrent: boolean;
}) {
  const t = useText();
  return (
    <NorenBanner
      title={title}
      subtitle={t(`Unit ${number}`, `Bab ${number}`)}
      tone={isCurrent ? 'accent' : 'base'}
      trailing={state.status === 'done' ? t('Unit cleared', 'Bab tuntas') : `${progressPct}%`}
    />
  );
}

function TestOutCard({
  testOut,
  onOpen,
}: {
  testOut: LearnAssessment;
  onOpen: (node: PathNode) => void;
}) {
  const t = useText();
  return (
    <PathOffer
      icon={flashlightOnIcon}
      title={t('Test out of this unit', 'Lewati bab ini dengan test-out')}
      text={t(testOutOffer(testOut))}
      onTap={() => onOpen(assessmentNode(testOut, 'testOut'))}
    />
  );
}
