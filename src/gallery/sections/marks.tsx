import { useState } from 'react';

import { LabelChip, Pill } from '../../core/design/components/badges';
import { FoundingMemberBadge } from '../../core/design/components/founding-member-badge';
import { FilterPill, LevelFilterStrip } from '../../core/design/components/level-filter';
import {
  CardStateBadge,
  SrsFlagBadge,
  SrsStageBadge,
} from '../../core/design/components/study-badges';
import { boltIcon } from '../../core/design/icons/catalogue';
import { SrsFlag } from '../../core/models/design';
import { SrsStage } from '../../core/models/dictionary';
import { CardState } from '../../core/models/flashcards';
import { JlptLevel } from '../../core/models/jlpt-level';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Marks() {
  const t = useText();
  const [level, select] = useState<JlptLevel | null>(null);
  return (
    <>
      <Example
        name="LabelChip"
        use="The level of a word or a text, in the same colour everywhere."
        row
      >
        {JlptLevel.members.map((one) => (
          <LabelChip key={one} level={one} />
        ))}
        <LabelChip level="n5" size="medium" />
      </Example>
      <Example
        name="SrsStageBadge, CardStateBadge, SrsFlagBadge"
        use="How well a card is known, what comes next, what holds it up."
        row
      >
        {SrsStage.members.map((stage) => (
          <SrsStageBadge key={stage} stage={stage} />
        ))}
        {CardState.members.map((state) => (
          <CardStateBadge key={state} state={state} />
        ))}
        {SrsFlag.members.map((flag) => (
          <SrsFlagBadge key={flag} flag={flag} />
        ))}
      </Example>
      <Example
        name="Pill, FoundingMemberBadge"
        use="A short fact in colour; a badge for the first learners."
        row
      >
        <Pill icon={boltIcon}>Level 7</Pill>
        <Pill tone="warn">{t('18 due', '18 menunggu')}</Pill>
        <Pill tone="ok">{t('Saved', 'Tersimpan')}</Pill>
        <Pill tone="info">{t('New', 'Baru')}</Pill>
        <Pill tone="spark">{t('Rare', 'Langka')}</Pill>
        <Pill tone="danger">2</Pill>
        <Pill tone="muted">{t('6 strokes', '6 goresan')}</Pill>
        <FoundingMemberBadge joinedAt={0} />
      </Example>
      <Example name="LevelFilterStrip, FilterPill" use="Narrows a list.">
        <LevelFilterStrip
          level={level}
          showAll
          allSelected={level === null}
          onAll={() => select(null)}
          onSelect={select}
        />
        <LevelFilterStrip level={level ?? 'n5'} onSelect={select} />
        <LevelFilterStrip level="n4" onSelect={select} enabled={false} />
        <div>
          <FilterPill label={t('Difficult', 'Sulit')} selected={false} onTap={() => {}} />
        </div>
      </Example>
    </>
  );
}
