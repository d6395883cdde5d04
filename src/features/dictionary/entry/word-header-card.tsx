import { sessionProvider } from '../../../core/account/session';
import { LabelChip } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { JpText } from '../../../core/design/components/jp-text';
import { Note } from '../../../core/design/components/note';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import {
  bookmarkAddedIcon,
  bookmarkAddIcon,
  inventory2Icon,
} from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { useScope, useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { collectedHere, inCollectionLater, signInToCollect } from '../../collection/collect-word';
import { collecting } from '../collecting';
import type { WordDetail } from '../data/word-detail';
import { wordDetailControllerProvider } from './word-detail-controller';

import styles from './entry.module.css';

/** The word itself, and whether the learner has it among their cards. */
export function WordHeaderCard({ word }: { word: WordDetail }) {
  const t = useText();
  const { collection, senses } = word;
  const isWaiting = useIsWaiting(word);
  return (
    <SurfaceCard>
      <div className={styles.head}>
        <span className={styles.level}>
          <LabelChip level={word.jlptLevel} size="medium" />
        </span>
        <h1 tabIndex={-1}>
          <SharedHero pair="wordCard" id={String(word.id)}>
            <Headword word={word} />
          </SharedHero>
        </h1>
        {word.retiredAt !== null && <ArchivedWordNote />}
        <p className={styles.status}>{t(isWaiting ? inCollectionLater : statusOf(word))}</p>
        <div className={styles.collect}>
          {collection.collected ? (
            <ProgressBar
              value={collection.unlockedSenseIds.size / senses.length}
              label={t('Meanings', 'Makna')}
            />
          ) : (
            <CollectButton word={word} isWaiting={isWaiting} />
          )}
        </div>
      </div>
    </SurfaceCard>
  );
}

/** Collected on this device, and the server has not said so yet. */
function useIsWaiting({ id, collection }: WordDetail): boolean {
  const isHere = useWatch(collectedHere, (wordIds) => wordIds.has(id));
  const isBusy = useIsBusy(collecting(id));
  return isHere && !isBusy && !collection.collected;
}

const mostSquares = 4;

const Headword = ({ word: { headword, reading, romaji, jlptLevel } }: { word: WordDetail }) =>
  Array.from(headword).length <= mostSquares ? (
    <PracticeSquares text={headword} reading={reading} size={36} />
  ) : (
    <JpText
      slot="isolated"
      text={headword}
      reading={reading}
      romaji={romaji}
      level={jlptLevel}
      size={36}
      textAlign="center"
    />
  );

function statusOf({ collection, senses }: WordDetail): Both {
  const { collected, suspended, unlockedSenseIds } = collection;
  if (suspended) {
    return both(
      'This card is paused. Add it to your collection again to resume its schedule.',
      'Kartu ini dijeda. Tambah lagi ke koleksi untuk melanjutkan jadwal review-nya.',
    );
  }
  if (!collected) return both('Not in your collection yet', 'Belum ada di koleksimu');
  const count = `${unlockedSenseIds.size}/${senses.length}`;
  return both(
    `In your collection, ${count} meanings unlocked`,
    `Ada di koleksimu, ${count} makna terbuka`,
  );
}

/** Guests have no collection yet: it leads them to one. */
function CollectButton({
  word: { id, retiredAt },
  isWaiting,
}: {
  word: WordDetail;
  isWaiting: boolean;
}) {
  const t = useText();
  const scope = useScope();
  const overlays = useOverlays();
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, (session) => session.is === 'guest');
  const isBusy = useIsBusy(collecting(id));
  const collect = () => void scope.control(wordDetailControllerProvider(id)).collect();
  const signIn = () => {
    overlays.notice(signInToCollect);
    void router.push(to('/auth/login'));
  };
  if (isWaiting) {
    return (
      <Button wide look="tonal" icon={bookmarkAddedIcon} disabled>
        {t('In your collection', 'Sudah di koleksi')}
      </Button>
    );
  }
  return (
    <Button
      wide
      icon={bookmarkAddIcon}
      busy={isBusy}
      disabled={retiredAt !== null}
      onTap={isGuest ? signIn : collect}
    >
      {t('Add to collection', 'Tambah ke koleksi')}
    </Button>
  );
}

function ArchivedWordNote() {
  const t = useText();
  return (
    <div className={styles.archived}>
      <Note tone="warn" icon={inventory2Icon} title={t('Archived', 'Diarsipkan')}>
        {t(
          "It no longer appears in search. If it's in your collection, the card and its review history stay.",
          'Kata ini tidak lagi muncul di pencarian. Kalau sudah ada di koleksimu, kartu dan riwayat review-nya tetap ada.',
        )}
      </Note>
    </div>
  );
}
