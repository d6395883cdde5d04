import { useState } from 'react';

import { sessionProvider } from '../../../core/account/session';
import { LabelChip } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { ComesIntoSight } from '../../../core/design/components/in-sight';
import { JpText } from '../../../core/design/components/jp-text';
import {
  bookmarkAddedIcon,
  bookmarkAddIcon,
  menuBookIcon,
} from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { WordSummary } from '../../../core/models/word-summary';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { collectedHere, signInToCollect } from '../../collection/collect-word';
import { lookupController, selectedLookupToken } from './lookup-controller';
import type { LookupToken } from './text-analysis';

import styles from './text-lookup.module.css';

/** What the dictionary says of the word that was pressed. */
export function LookupTokenCard({ onClose }: { onClose: () => void }) {
  const t = useText();
  const token = useWatch(selectedLookupToken);
  // The first word is open from the start; from then on each press brings its card.
  const [first] = useState(token);
  const [isPressed, press] = useState(false);
  if (token !== first && !isPressed) press(true);
  if (!token) {
    return (
      <p className={styles.invitation}>
        {t('Tap a word to look it up', 'Ketuk kata untuk melihat artinya')}
      </p>
    );
  }
  const key = `${token.text}-${token.word?.id}`;
  const card = <TokenCard key={key} token={token} onClose={onClose} />;
  return isPressed ? <ComesIntoSight key={key}>{card}</ComesIntoSight> : card;
}

const TokenCard = ({ token, onClose }: { token: LookupToken; onClose: () => void }) => (
  <div className={styles.card}>
    <Card>
      {token.word ? (
        <LookupEntryCard token={token} word={token.word} onClose={onClose} />
      ) : (
        <NotInDictionaryCard token={token} />
      )}
    </Card>
  </div>
);

function LookupEntryCard({
  token,
  word,
  onClose,
}: {
  token: LookupToken;
  word: WordSummary;
  onClose: () => void;
}) {
  const t = useText();
  const overlays = useOverlays();
  const router = useRouter();
  const { id, expression, kana, romaji, jlptLevel, glosses } = word;
  const signIn = () => {
    overlays.notice(signInToCollect);
    onClose();
    router.go(to('/auth/login'));
  };
  // On top of the page, which may hold a picture or a lesson to come back to.
  const openEntry = () => {
    onClose();
    void router.push(to('/dictionary/:id', { id: String(id) }));
  };
  return (
    <>
      <div className={styles.headword}>
        <JpText
          text={expression}
          reading={kana}
          romaji={romaji}
          level={jlptLevel}
          slot="isolated"
          size={20}
        />
        <LabelChip level={jlptLevel} size="medium" />
      </div>
      {expression !== token.text && (
        <p className={styles.asWritten} lang="ja">
          {token.text}
        </p>
      )}
      {kana !== '' && kana !== expression && (
        <p className={styles.reading}>
          {t('Reading', 'Bacaan')} <span lang="ja">{kana}</span>
        </p>
      )}
      <p className={styles.meanings}>{glosses.slice(0, 3).join('; ')}</p>
      <div className={styles.actions}>
        <CollectButton word={word} onSignIn={signIn} />
        <Button look="line" icon={menuBookIcon} onTap={openEntry}>
          {t('Open in the dictionary', 'Buka di kamus')}
        </Button>
      </div>
    </>
  );
}

/** A guest has no collection yet: it leads them to theirs. */
function CollectButton({ word, onSignIn }: { word: WordSummary; onSignIn: () => void }) {
  const t = useText();
  const isGuest = useWatch(sessionProvider, (session) => session.is === 'guest');
  const [{ collectingWordId }, lookup] = useNotifier(lookupController);
  const isHere = useWatch(collectedHere, (wordIds) => wordIds.has(word.id));
  const isCollected = word.collected === true || isHere;
  return (
    <Button
      look="tonal"
      icon={isCollected ? bookmarkAddedIcon : bookmarkAddIcon}
      busy={collectingWordId === word.id}
      disabled={isCollected}
      onTap={isGuest ? onSignIn : () => void lookup.collectLookupWord(word.id)}
    >
      {isCollected
        ? t('In your collection', 'Sudah di koleksi')
        : t('Add to collection', 'Tambah ke koleksi')}
    </Button>
  );
}

function NotInDictionaryCard({ token: { text, isGrammar } }: { token: LookupToken }) {
  const t = useText();
  return (
    <>
      <JpText text={text} slot="isolated" size={20} />
      <h3 className={styles.missing}>
        {isGrammar ? t('Grammar', 'Tata bahasa') : t('Not in the dictionary', 'Tidak ada di kamus')}
      </h3>
      {!isGrammar && (
        <p className={styles.asWritten}>
          {t(
            'It may be a name, a conjugated form we could not trace, or a spelling the dictionary does not carry.',
            'Bisa jadi ini nama orang, bentuk yang tidak bisa kami lacak, atau ejaan yang belum ada di kamus.',
          )}
        </p>
      )}
    </>
  );
}
