import { Button } from '../core/design/components/button';
import { Card } from '../core/design/components/card';
import { JpText } from '../core/design/components/jp-text';
import { PageFrame, PageHeader } from '../core/design/components/page-frame';
import { useRouter } from '../core/router/context';
import { SharedHero } from '../core/router/hero';
import { useText } from '../core/text/language';

/** Where the pages of the gallery lie, for the router. */
export const places = {
  '/': { branch: 0, motion: 'hub' },
  '/detail': { branch: 0 },
  '/lesson': { branch: 0, motion: 'immersive' },
  '/kana-quiz': { branch: 0, motion: 'immersive' },
  '/mascots': { branch: 0 },
} as const;

export function DetailPage() {
  const t = useText();
  const router = useRouter();
  return (
    <PageFrame>
      <PageHeader title={t('Water', 'Air')} />
      <SharedHero pair="kanjiGlyph" id="水">
        <div style={{ width: 'fit-content', margin: '0 auto 16px' }}>
          <JpText text="水" slot="isolated" face="teach" size={96} />
        </div>
      </SharedHero>
      <Button onTap={() => router.pop()}>{t('Back', 'Kembali')}</Button>
    </PageFrame>
  );
}

export function LessonPage() {
  const t = useText();
  const router = useRouter();
  return (
    <PageFrame>
      <SharedHero pair="lessonCard" id="1">
        <div style={{ marginBottom: 16 }}>
          <Card>{t('First sentences', 'Kalimat pertama')}</Card>
        </div>
      </SharedHero>
      <Button onTap={() => router.pop()}>{t('Leave', 'Keluar')}</Button>
    </PageFrame>
  );
}
