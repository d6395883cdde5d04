/*
 * Shows the surfaces that hold content: cards, paper, list rows and progress bars. Everything is
 * drawn from fixed sample values, and the component keeps no state, so no press changes what it
 * passes down. Handlers are empty; they are there because a card or row with onTap stands for
 * something to press, while one without it is only to be read.
 */
import { Pill } from '../../core/design/components/badges';
import { Card, List, ListRow, SurfaceCard } from '../../core/design/components/card';
import { JpText } from '../../core/design/components/jp-text';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { ProgressBar } from '../../core/design/components/progress-bar';
import { Seal } from '../../core/design/components/seal';
import { boltIcon, bookmarkIcon, schoolIcon, styleIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import { Example } from '../example';

/**
 * A card's name can come from its text, but the one with practice squares is given a label, since
 * its content is a drawing of the characters and not a sentence that says what a press does. The
 * disabled card and the disabled row keep their onTap, so the example shows disabled things that
 * would otherwise be pressable, not ones without an action.
 */
export function Cards() {
  const t = useText();
  // Progress values are shares of a whole, not percentages: 0.42 is 42 of 100, and 1 is a goal
  // fully reached, shown in the ok tone. Each bar is given a label, as the bar alone does not say
  // what it measures. In the list, one row passes leading in place of icon, and the last passes
  // neither, nor an onTap.
  return (
    <>
      <Example name="Card" use="Holds what belongs together. raised only for the card to act on.">
        <Card look="raised">
          {t('Continue where you left off', 'Lanjutkan dari terakhir kali')}
        </Card>
        <Card>{t('Words collected', 'Kata tersimpan')}</Card>
        <Card look="quiet">{t('Test out of this unit', 'Uji bab ini')}</Card>
        <Card onTap={() => {}}>
          {t('The whole card is one button', 'Seluruh kartu satu tombol')}
        </Card>
        <Card look="raised" foot={t('Resume', 'Lanjutkan')} onTap={() => {}}>
          {t('Its foot says what a press does', 'Bagian bawahnya menyebut tindakannya')}
        </Card>
        <Card disabled foot={t('Resume', 'Lanjutkan')} onTap={() => {}}>
          {t('There is nothing to resume', 'Belum ada yang bisa dilanjutkan')}
        </Card>
        <Card label={t('Write 休む', 'Tulis 休む')} onTap={() => {}}>
          <PracticeSquares text="休む" size={36} />
        </Card>
        <Card edge="ok">{t('An answer that is right', 'Jawaban yang benar')}</Card>
        <Card edge="danger">{t('One that is not', 'Jawaban yang salah')}</Card>
      </Example>
      <Example
        name="SurfaceCard"
        use="Paper, for the one thing a page is about: a flashcard, a headword."
      >
        <SurfaceCard>
          <JpText text="勉強" reading="べんきょう" slot="isolated" size={36} />
        </SurfaceCard>
        <SurfaceCard radius={24}>
          {t('A result to be proud of', 'Hasil yang membanggakan')}
        </SurfaceCard>
      </Example>
      <Example
        name="List, ListRow"
        use="Places to go to and things to choose. The gap divides them."
      >
        <List>
          <ListRow look="fill" icon={boltIcon} title="Versus" onTap={() => {}} />
          <ListRow
            leading={<Seal glyph="済" />}
            title={t('A seal in place of the icon', 'Stempel sebagai ganti ikon')}
            onTap={() => {}}
          />
          <ListRow
            icon={schoolIcon}
            title={t('Lessons', 'Pelajaran')}
            caption={t('6 steps · 8 min', '6 langkah · 8 mnt')}
            onTap={() => {}}
          />
          <ListRow
            icon={styleIcon}
            title={t('Flashcard Review', 'Review kartu')}
            trailing={<Pill tone="warn">{t('18 due', '18 menunggu')}</Pill>}
            onTap={() => {}}
          />
          <ListRow
            icon={bookmarkIcon}
            title={t('Collection', 'Koleksi')}
            onTap={() => {}}
            disabled
          />
          <ListRow title={t('Only to read', 'Hanya untuk dibaca')} caption="Build 1.4.2" />
        </List>
      </Example>
      <Example name="ProgressBar" use="How much is done. The figure stands beside it.">
        <ProgressBar value={0.42} label={t('Course', 'Kursus')} />
        <ProgressBar
          value={0.7}
          label={t('Daily goal', 'Target harian')}
          size="tile"
          tone="spark"
        />
        <ProgressBar value={0.2} label={t('Session', 'Sesi')} size="session" />
        <ProgressBar value={0.2} label={t('Energy', 'Energi')} tone="muted" />
        <ProgressBar value={1} label={t('Daily goal', 'Target harian')} tone="ok" />
      </Example>
    </>
  );
}
