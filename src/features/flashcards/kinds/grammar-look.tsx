/*
 * Draws the two sides of a grammar card, which depend on whether it has a cloze. With one, the
 * front is a question to fill in, and the title waits for the back. Without one, the front shows
 * the title itself. The answer given on the front comes back through the face's props, so the back
 * can show the sentence as it was filled in.
 */
import { MixedText } from '../../../core/design/components/mixed-text';
import { menuBookIcon } from '../../../core/design/icons/catalogue';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { both } from '../../../core/text/language';
import { ClozeQuestion } from '../card/cloze-question';
import { ClozeSentenceLine } from '../card/cloze-sentence-line';
import { AroundHeadword, CardFaceFooter } from '../card/face-parts';
import { Headword, SaidHeadword } from '../card/headword';
import type { CardLook, FaceProps } from './card-look';
import type { GrammarCardContent } from './grammar-card';

import styles from '../card/card-face.module.css';

export const grammarLook: CardLook<GrammarCardContent> = {
  deck: {
    title: both('Grammar', 'Tata bahasa'),
    about: both(
      'Sentence patterns, with their own daily new-card allowance',
      'Pola kalimat, dengan jatah kartu baru hariannya sendiri',
    ),
    icon: menuBookIcon,
  },
  holdHint: both(
    'Hold the card to look up the words of its sentence',
    'Tahan kartu untuk melihat arti kata-kata di kalimatnya',
  ),
  Face: GrammarCardFace,
};

function GrammarCardFace(face: FaceProps<GrammarCardContent>) {
  const { title, reading, structure, level, meanings, cloze } = face.content;
  const { side, isSaid } = face;
  // Returns early so that neither title nor structure appears beside the question.
  if (side === 'front' && cloze) {
    return (
      <>
        <ClozeQuestion cloze={cloze} isSaid={isSaid} onAnswered={face.onClozeAnswered} />
        <CardFaceFooter level={level} />
      </>
    );
  }
  // Reached by the back, and by the front of a card without a cloze, so the sentence line above
  // can only appear on the back. One part at a time gets to be read aloud: the title on the front,
  // the sentence on a back with a cloze, the meanings on a back without one. That is why the
  // meanings also test for `!cloze`.
  return (
    <AroundHeadword
      face={face}
      above={cloze && <ClozeSentenceLine cloze={cloze} answer={face.clozeAnswer} isSaid={isSaid} />}
      headword={
        side === 'front' ? (
          <SaidHeadword text={title} reading={reading} isSaid={isSaid} />
        ) : (
          <Headword text={title} reading={reading} />
        )
      }
    >
      {structure && (
        <p className={styles.structure}>
          <MixedText text={structure} />
        </p>
      )}
      {side === 'back' && (
        <ReadAloud isNow={isSaid && !cloze}>
          <div className={styles.explanations}>
            {meanings.map((meaning) => (
              <p key={meaning}>{meaning}</p>
            ))}
          </div>
        </ReadAloud>
      )}
      <CardFaceFooter level={level} />
    </AroundHeadword>
  );
}
