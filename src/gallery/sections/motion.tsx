import { useState, type UIEvent } from 'react';

import { Button } from '../../core/design/components/button';
import { Card, List, ListRow } from '../../core/design/components/card';
import { JpText } from '../../core/design/components/jp-text';
import { ReadingProgressHeader } from '../../core/design/components/reading-progress-header';
import { StaggeredColumn } from '../../core/design/motion/staggered-column';
import { PanZoomController } from '../../core/design/viewport/pan-zoom-controller';
import { PanZoomViewport } from '../../core/design/viewport/pan-zoom-viewport';
import { useRouter } from '../../core/router/context';
import { SharedHero } from '../../core/router/hero';
import { useText } from '../../core/text/language';
import { Example } from '../example';
import { TrainMap, trainMapSize } from '../samples/train-map';

import styles from '../gallery.module.css';

export function Motion() {
  const [map] = useState(() => new PanZoomController());
  return (
    <>
      <Travelling />
      <Entering />
      <Reading />
      <Example
        name="PanZoomViewport"
        use="Something larger than the screen: one finger drags it, two zoom, a throw glides on."
      >
        <div className={styles.phone} style={{ height: 320 }}>
          <PanZoomViewport controller={map} contentSize={trainMapSize}>
            <TrainMap />
          </PanZoomViewport>
        </div>
      </Example>
    </>
  );
}

function Travelling() {
  const t = useText();
  const router = useRouter();
  const look = router.location.split('?')[1] ?? '';
  return (
    <Example
      name="SharedHero, and how pages travel"
      use="A glyph, a word or a card that both pages show flies to its new place."
    >
      <List>
        <ListRow
          title={
            <SharedHero pair="kanjiGlyph" id="水">
              <span style={{ display: 'inline-block' }}>
                <JpText text="水" slot="isolated" face="teach" size={24} />
              </span>
            </SharedHero>
          }
          caption={t('Opens a page of details', 'Membuka halaman detail')}
          onTap={() => void router.push(`/detail?${look}`)}
        />
        <SharedHero pair="lessonCard" id="1">
          <div>
            <ListRow
              title={t('First sentences', 'Kalimat pertama')}
              caption={t('Opens a lesson', 'Membuka pelajaran')}
              onTap={() => void router.push(`/lesson?${look}`)}
            />
          </div>
        </SharedHero>
      </List>
    </Example>
  );
}

function Entering() {
  const t = useText();
  const [round, again] = useState(0);
  return (
    <Example name="StaggeredColumn, StaggeredItem" use="A page of cards comes in one by one, once.">
      <StaggeredColumn key={round} gap={8}>
        {['一', '二', '三', '四', '五'].map((number) => (
          <Card key={number}>
            <span lang="ja">{number}</span>
          </Card>
        ))}
      </StaggeredColumn>
      <Button look="line" onTap={() => again(round + 1)}>
        {t('Once more', 'Sekali lagi')}
      </Button>
    </Example>
  );
}

function Reading() {
  const t = useText();
  const [read, setRead] = useState(0);
  const sections = [
    t('What we store', 'Apa yang kami simpan'),
    t('How long we keep it', 'Berapa lama kami menyimpannya'),
    t('Your rights', 'Hakmu'),
  ];
  const section = Math.min(Math.floor(read * sections.length), sections.length - 1);
  const percent = Math.round(read * 100);
  const follow = ({ currentTarget }: UIEvent) => {
    const { scrollTop, scrollHeight, clientHeight } = currentTarget;
    setRead(scrollTop / (scrollHeight - clientHeight));
  };
  return (
    <Example name="ReadingProgressHeader" use="Stays above a long text. Scroll it.">
      <div className={styles.phone} style={{ height: 280, overflow: 'auto' }} onScroll={follow}>
        <ReadingProgressHeader
          title={`0${section + 1}  ${sections[section]}`}
          progress={read}
          progressLabel={t(`${percent} percent read`, `${percent} persen terbaca`)}
          contentsLabel={t('Jump to a section', 'Lompat ke bagian')}
          backLabel={t('Back', 'Kembali')}
          onBack={() => {}}
          onContents={() => {}}
        />
        {sections.map((title) => (
          <p key={title} style={{ padding: 16, minHeight: 240 }}>
            {title}
          </p>
        ))}
      </div>
    </Example>
  );
}
