import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { CountdownPill } from '../../core/design/components/countdown-pill';
import { CountUpNumber, PercentText, RollingNumber } from '../../core/design/components/numbers';
import { ScoreDial, ScoreRing } from '../../core/design/components/score-ring';
import { StatTile } from '../../core/design/components/stat-tile';
import { displayTextStyle } from '../../core/design/type/text-styles';
import { useText } from '../../core/text/language';
import { Example } from '../example';

const large = displayTextStyle(36, { fontWeight: 700, height: 1.2 });

export function Numbers() {
  const t = useText();
  const [value, change] = useState(42);
  return (
    <>
      <Example
        name="CountUpNumber, PercentText, RollingNumber"
        use="Runs, or rolls digit by digit, to what it becomes."
        row
      >
        <CountUpNumber value={value} style={large} />
        <PercentText value={value} style={large} />
        <RollingNumber value={value} semanticValue={`${value}`} style={large} />
        <Button look="line" onTap={() => change((value * 7 + 5) % 100)}>
          {t('Change', 'Ubah')}
        </Button>
      </Example>
      <Example name="StatTile" use="One figure and what it stands for, on pages of results." row>
        <StatTile label={t('Accuracy', 'Akurasi')} value={value} unit="%" countUp />
        <StatTile label={t('Time', 'Waktu')} valueText="4:32" size="small" />
        <StatTile label={t('XP earned', 'XP didapat')} value={120} tone="spark" size="large" />
        <StatTile label={t('Time', 'Waktu')} valueText="4 min 12 sec" size="small" tone="muted" />
        <StatTile label={t('Difficult', 'Sulit')} value={3} size="small" tone="difficult" />
      </Example>
      <Example
        name="ScoreRing, ScoreDial"
        use="The result of a test. The colour says how good it is."
        row
      >
        <ScoreRing percent={value} label={`${value}%`} size="medium" />
        <ScoreRing percent={92} label="92%" size="medium" />
        <ScoreRing percent={58} label="58%" size="medium" />
        <ScoreDial percent={63} correct={2} total={4} label="63%" mark={70} />
        <ScoreDial percent={null} correct={0} total={0} label="" />
      </Example>
      <Example name="CountdownPill" use="What is left of a timed test; red in its last minute." row>
        <CountdownPill window={{ startedAt: 0, attemptTimeWithGrace: 725_000 }} now={0} />
        <CountdownPill window={{ startedAt: 0, attemptTimeWithGrace: 59_000 }} now={0} />
      </Example>
    </>
  );
}
