/*
 * Shows one card for each printed handbook, with a mascot, a title, whom it is for and what it
 * covers. The cards are built from a short table and lead nowhere; the only ways on are the two
 * back to the help centre. All wording comes from the help texts by key.
 */
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { PageHeader } from '../../../core/design/components/page-frame';
import { menuBookIcon } from '../../../core/design/icons/catalogue';
import { MascotView } from '../../../core/mascot/mascot-view';
import { useRouter } from '../../../core/router/context';
import { ArticleStillWritingNote } from '../article/article-still-writing-note';
import { useHelpText } from '../help-text';
import { HelpFrame } from '../topics/help-frame';
import { HelpSection } from '../topics/help-rows';

import styles from './reference.module.css';

/**
 * The id is part of the text keys and the second value picks the mascot: 'student' reads
 * Help.Handbook.student.title, .forWhom and .cover. A further handbook needs those three texts as
 * well as its row here.
 */
const handbooks = [
  ['student', 'tsuru'],
  ['sensei', 'kitsune'],
] as const;

/** Says what the printed manuals hold. They are not part of the application. */
export function HandbookHubPage() {
  // Puts "Help." before each key, so the keys below leave it out.
  const h = useHelpText();
  const router = useRouter();
  // The link at the top has /help as its fallback, while the button at the bottom names /help as
  // its target outright.
  return (
    <HelpFrame>
      <BackLink label={h('Common.help')} fallback="/help" />
      <PageHeader
        title={h('Handbook.hubTitle')}
        subtitle={h('Handbook.hubSub')}
        caption="冊"
        icon={menuBookIcon}
      />
      <HelpSection>
        {handbooks.map(([id, mascot]) => (
          <Card key={id}>
            <div className={styles.handbook}>
              <MascotView character={mascot} state="ambientIdle" size="sm" />
              <div>
                <h2 className={styles.title}>{h(`Handbook.${id}.title`)}</h2>
                <p className={styles.count}>{h(`Handbook.${id}.forWhom`)}</p>
                <p className={styles.text}>{h(`Handbook.${id}.cover`)}</p>
              </div>
            </div>
          </Card>
        ))}
        <p className={styles.text}>{h('Handbook.note')}</p>
        <ArticleStillWritingNote />
        <div>
          <Button look="line" icon={menuBookIcon} onTap={() => router.go('/help')}>
            {h('Common.backToHelp')}
          </Button>
        </div>
      </HelpSection>
    </HelpFrame>
  );
}
