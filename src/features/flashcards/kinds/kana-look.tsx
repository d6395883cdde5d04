/*
 * Draws the two sides of a kana card: the bare character on the front, its sound and script on the
 * back. Holding the card looks nothing up, so there is no hint for it.
 */
import { languageJapaneseKanaIcon } from '../../../core/design/icons/catalogue';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { both } from '../../../core/text/language';
import { AroundHeadword, Voice } from '../card/face-parts';
import { Headword, SaidHeadword } from '../card/headword';
import type { CardLook, FaceProps } from './card-look';
import type { KanaCardContent } from './kana-card';

import styles from '../card/card-face.module.css';

export const kanaLook: CardLook<KanaCardContent> = {
  deck: {
    title: both('Kana', 'Kana'),
    about: both('Hiragana and katakana reading recall', 'Mengingat bacaan hiragana dan katakana'),
    icon: languageJapaneseKanaIcon,
  },
  holdHint: null,
  Face: KanaCardFace,
};

function KanaCardFace(face: FaceProps<KanaCardContent>) {
  const { kana, romaji, alternateRomaji, script } = face.content;
  // The front leaves out the voice button and the romaji, either of which would give the answer.
  if (face.side === 'front') {
    const headword = <SaidHeadword text={kana} isSaid={face.isSaid} />;
    return <AroundHeadword face={face} headword={headword} />;
  }
  // On the back the romaji is read aloud, so the headword is the plain one that takes no `isSaid`.
  // Alternates get a line only if there are some. A script other than "katakana", the reader's
  // empty default included, is labelled Hiragana.
  return (
    <AroundHeadword face={face} headword={<Headword text={kana} />}>
      <Voice of={kana} />
      <ReadAloud isNow={face.isSaid}>
        <p className={styles.sound}>{romaji}</p>
      </ReadAloud>
      {alternateRomaji.length > 0 && (
        <p className={styles.alternates}>{alternateRomaji.join(', ')}</p>
      )}
      <p className={styles.script}>{script === 'katakana' ? 'Katakana' : 'Hiragana'}</p>
    </AroundHeadword>
  );
}
