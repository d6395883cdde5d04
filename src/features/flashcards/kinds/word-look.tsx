/*
 * Draws the two sides of a word card in either direction. Direction, side and the audio recall
 * preference together choose the headword, and the parts below it follow from the same three. They
 * must agree, so that a front does not give its answer away and a side is not read aloud twice.
 */
import { styleIcon } from '../../../core/design/icons/catalogue';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both } from '../../../core/text/language';
import { AroundHeadword, CardFaceFooter, Voice } from '../card/face-parts';
import { Headword, SaidHeadword } from '../card/headword';
import { SpokenHeadword } from '../card/spoken-headword';
import type { CardLook, FaceProps } from './card-look';
import type { WordCardContent } from './word-card';

import styles from '../card/card-face.module.css';

export const wordLook: CardLook<WordCardContent> = {
  deck: {
    title: both('Vocabulary', 'Kosakata'),
    about: both(
      'Japanese to meaning, from the words you collected',
      'Bahasa Jepang ke makna, dari kata di koleksimu',
    ),
    icon: styleIcon,
  },
  holdHint: both(
    'Hold the card to open its dictionary entry',
    'Tahan kartu untuk membuka entri kamusnya',
  ),
  Face: WordCardFace,
};

function WordCardFace(face: FaceProps<WordCardContent>) {
  const { direction, expression, kana, meanings, partOfSpeech, jlptLevel } = face.content;
  const { isOnTop, isSaid } = face;
  const isReverse = direction === 'en_to_jp';
  const isBack = face.side === 'back';
  const meaning = meanings.join(' · ');
  // The hook stands first in the condition so that it runs on every render; behind `!isBack` it
  // would be skipped on the back, which React forbids.
  const isHeardFirst = usePreference(preferences.audioRecall) && !isBack;
  // The reversed front comes first, so audio recall cannot replace its question. A reversed back
  // says the expression, as that is the answer; a normal back keeps the headword silent and leaves
  // the reading aloud to the meaning.
  const headword =
    isReverse && !isBack ? (
      <ReadAloud isNow={isSaid}>
        <p className={styles.question}>{meaning}</p>
      </ReadAloud>
    ) : isHeardFirst ? (
      <SpokenHeadword text={expression} reading={kana} isOnTop={isOnTop} />
    ) : isReverse || !isBack ? (
      <SaidHeadword text={expression} reading={kana} isSaid={isSaid} />
    ) : (
      <Headword text={expression} reading={kana} />
    );
  // The voice button is missing from a reversed front, where it would tell the answer, and from a
  // front that is heard first. It speaks the expression where the kana are empty. Without meanings
  // the joined text is empty and its paragraph is left out.
  return (
    <AroundHeadword face={face} headword={headword}>
      {(isBack || !(isReverse || isHeardFirst)) && <Voice of={kana || expression} />}
      {isBack && meaning && (
        <ReadAloud isNow={isSaid && !isReverse}>
          <p className={styles.meaning}>{meaning}</p>
        </ReadAloud>
      )}
      {isBack && partOfSpeech.length > 0 && (
        <p className={styles.detail}>{partOfSpeech.join(', ')}</p>
      )}
      <CardFaceFooter level={jlptLevel} isReverse={isReverse} />
    </AroundHeadword>
  );
}
