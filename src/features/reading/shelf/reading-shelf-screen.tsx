import { useEffect } from 'react';

import { useChosenLevel } from '../../../core/account/chosen-level';
import { menuBookIcon } from '../../../core/design/icons/catalogue';
import { withTexts } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { whenIdle } from '../../../core/platform/when-idle';
import { TextShelf } from '../../../core/practice/text/text-shelf';
import { useRouter } from '../../../core/router/context';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { readingRepositoryProvider, readingShelf } from '../data/reading-repository';
import { PassageCard } from './passage-card';

import styles from './shelf.module.css';

/** The page of a text comes while the learner chooses one; who opens it without a connection is told then. */
const loadPassagePage = (): Promise<unknown> =>
  whenIdle()
    .then(() => import('../passage/passage-screen'))
    .catch(() => null);

export function ReadingShelfScreen() {
  const t = useText();
  const router = useRouter();
  const scope = useScope();
  const [level, selectShelfLevel] = useChosenLevel(withTexts);
  useEffect(() => void loadPassagePage(), []);
  const open = (id: string) => {
    scope.read(readingRepositoryProvider).expectPassage(id);
    router.go(to('/reading/:id', { id }));
  };
  return (
    <TextShelf
      header={{
        title: t('Reading practice', 'Latihan membaca'),
        subtitle: t(
          'Read graded passages and type their reading in romaji.',
          'Baca wacana berjenjang dan ketik cara bacanya dalam romaji.',
        ),
        caption: '読',
        icon: menuBookIcon,
      }}
      level={level}
      onLevel={selectShelfLevel}
      texts={readingShelf(level)}
      label={t('On the shelf', 'Di rak')}
      className={styles.shelf}
      height={179}
      empty={{
        title: t('No passages for this level yet', 'Belum ada wacana untuk level ini'),
        body: t(
          'Try another level or check back later.',
          'Coba level lain atau kembali lagi nanti.',
        ),
      }}
    >
      {(passage) => <PassageCard passage={passage} onOpen={() => open(passage.id)} />}
    </TextShelf>
  );
}
