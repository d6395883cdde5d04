import { ForLearners } from '../../core/account/for-learners';
import { AppBar } from '../../core/design/components/app-bar';
import { Button, IconButton } from '../../core/design/components/button';
import { JpText } from '../../core/design/components/jp-text';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { SessionPage } from '../../core/design/components/session-page';
import { settingsIcon, undoIcon } from '../../core/design/icons/catalogue';
import { useText } from '../../core/text/language';
import { Example } from '../example';

import styles from '../gallery.module.css';

export function Pages() {
  const t = useText();
  return (
    <>
      <Example name="PageFrame, PageHeader" use="Around nearly every page: width, margins, title.">
        <div className={styles.phone} style={{ height: 'auto' }}>
          <PageFrame>
            <PageHeader
              title={t('Learn', 'Belajar')}
              caption="学ぶ"
              subtitle={t(
                'Nothing locks between tracks. Kana and grammar can move the same week.',
                'Trek tidak saling mengunci. Kana dan tata bahasa bisa jalan bersamaan.',
              )}
              trailing={<IconButton icon={settingsIcon} label={t('Settings', 'Pengaturan')} />}
            />
          </PageFrame>
        </div>
      </Example>
      <Example
        name="ForLearners"
        use="Invites a guest, in the place of a page that only a learner can have."
      >
        <div className={styles.phone} style={{ height: 'auto' }}>
          <ForLearners
            figure={<PracticeSquares text="あいう" size={48} />}
            title={t('Practice kana', 'Latihan kana')}
            invitation={t(
              'Sign in, and your cards wait here.',
              'Masuk, dan kartumu menunggu di sini.',
            )}
          >
            {null}
          </ForLearners>
        </div>
      </Example>
      <Example name="AppBar" use="Heads a page that is a tool and needs its height.">
        <AppBar
          title={t('Conquest', 'Penaklukan')}
          onBack={() => {}}
          trailing={<IconButton icon={settingsIcon} label={t('Settings', 'Pengaturan')} />}
        />
      </Example>
      <Example
        name="SessionPage"
        use="Lessons, reviews and tests: the next press stays under the thumb."
      >
        <div className={styles.phone}>
          <SessionPage
            title={t('6 of 26', '6 dari 26')}
            progress={6 / 26}
            onClose={() => {}}
            trailing={<IconButton icon={undoIcon} label={t('Undo', 'Urungkan')} />}
            footer={<Button wide>{t('Check', 'Periksa')}</Button>}
          >
            {Array.from({ length: 6 }, (_, index) => (
              <JpText key={index} text="約束" reading="やくそく" slot="isolated" size={48} />
            ))}
          </SessionPage>
        </div>
      </Example>
    </>
  );
}
