import { languageJapaneseKanaIcon } from '../../../core/design/icons/catalogue';
import { both } from '../../../core/text/language';
import { AroundHeadword, Voice } from '../card/face-parts';
import { Headword } from '../card/headword';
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
  return (
    <AroundHeadword face={face} headword={<Headword text={kana} />}>
      {face.side === 'back' && (
        <>
          <Voice of={kana} />
          <p className={styles.sound}>{romaji}</p>
          {alternateRomaji.length > 0 && (
            <p className={styles.alternates}>{alternateRomaji.join(', ')}</p>
          )}
          <p className={styles.script}>{script === 'katakana' ? 'Katakana' : 'Hiragana'}</p>
        </>
      )}
    </AroundHeadword>
  );
}
