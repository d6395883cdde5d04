import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { Card } from '../../core/design/components/card';
import { KumikoBand } from '../../core/design/components/kumiko-band';
import { BannerSection, NorenBanner } from '../../core/design/components/noren-banner';
import { OverlineLabel } from '../../core/design/components/overline-label';
import { AnimatedSeal, Seal } from '../../core/design/components/seal';
import { SealTone } from '../../core/models/design';
import { useText } from '../../core/text/language';
import { Example } from '../example';

export function Ornaments() {
  const t = useText();
  const [stamp, again] = useState(0);
  return (
    <>
      <Example
        name="NorenBanner, BannerSection"
        use="The title of a section on Home, Learn and the hubs. accent for where the learner is."
      >
        <BannerSection
          banner={
            <NorenBanner
              title={t('First sentences', 'Kalimat pertama')}
              subtitle={t('Unit 1', 'Bab 1')}
              trailing="40%"
              tone="accent"
            />
          }
        >
          <Card>{t('Saying who you are', 'Memperkenalkan diri')}</Card>
        </BannerSection>
        <NorenBanner title={t('Today', 'Hari ini')} />
        <NorenBanner title={t('Rewards', 'Hadiah')} tone="spark" />
        <div style={{ width: 240 }}>
          <NorenBanner
            title={t('Reading drill', 'Latihan membaca')}
            subtitle="認識"
            trailing={t('Step 4/6', 'Langkah 4/6')}
          />
        </div>
      </Example>
      <Example
        name="Seal, AnimatedSeal"
        use="On what is done, mastered or rare; never to decorate."
        row
      >
        {SealTone.members.map((tone) => (
          <Seal key={tone} glyph="済" tone={tone} />
        ))}
        <Seal glyph="極" size="medium" filled />
        <Seal glyph="合格" size="large" tone="ok" />
        <AnimatedSeal key={stamp} glyph="秀" size="large" caption={t('Cleared', 'Tuntas')} />
        <Button look="line" onTap={() => again(stamp + 1)}>
          {t('Stamp', 'Cap')}
        </Button>
      </Example>
      <Example name="KumikoBand" use="One band at the top of sign-in and other gates.">
        <KumikoBand />
        <KumikoBand pattern="seigaiha" height={20} weight="strong" />
      </Example>
      <Example name="OverlineLabel" use="Heads a group inside a sheet or a settings page.">
        <OverlineLabel text={t('Practice', 'Latihan')} glyph="練習" />
      </Example>
    </>
  );
}
