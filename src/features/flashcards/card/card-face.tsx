import type { ReactNode } from 'react';

import { LabelChip } from '../../../core/design/components/badges';
import { PlayButton } from '../../../core/design/components/play-button';
import { CardStateBadge } from '../../../core/design/components/study-badges';
import { swapHorizIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { CardState } from '../../../core/models/flashcards';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import type {
  CardContent,
  GrammarCardContent,
  KanaCardContent,
  WordCardContent,
} from '../data/card-content';
import { ClozeQuestion } from './cloze-question';
import { ClozeSentenceLine } from './cloze-sentence-line';
import { Headword } from './headword';
import { SpokenHeadword } from './spoken-headword';

import styles from './card-face.module.css';

export interface CardFaceProps {
  readonly content: CardContent;
  /** The back has the answer, and the state that the card is in. */
  readonly side: 'front' | 'back';
  readonly state: CardState;
  /** Before and after its turn it keeps silent. */
  readonly isOnTop: boolean;
  /** How the sentence of a grammar card was filled in, where it was. */
  readonly clozeAnswer?: boolean | undefined;
  readonly onClozeAnswered: (isCorrect: boolean) => void;
}

/** One side of a card. */
export function CardFace(props: CardFaceProps) {
  const { content } = props;
  return (
    <div className={styles.face}>
      {content.is === 'WordCardContent' && <WordCardFace {...props} content={content} />}
      {content.is === 'KanaCardContent' && <KanaCardFace {...props} content={content} />}
      {content.is === 'GrammarCardContent' && <GrammarCardFace {...props} content={content} />}
    </div>
  );
}

type FaceProps<Content> = CardFaceProps & { readonly content: Content };

/** The headword has one place on both sides: what stands above and below it shares the rest. */
const AroundHeadword = ({
  face: { side, state },
  above,
  headword,
  children,
}: {
  face: CardFaceProps;
  above?: ReactNode;
  headword: ReactNode;
  children: ReactNode;
}) => (
  <>
    <div className={styles.above}>
      {side === 'back' && <CardStateBadge state={state} />}
      {above}
    </div>
    {headword}
    <div className={styles.below}>{children}</div>
  </>
);

function WordCardFace(face: FaceProps<WordCardContent>) {
  const { direction, expression, kana, meanings, partOfSpeech, jlptLevel } = face.content;
  const isReverse = direction === 'en_to_jp';
  const isBack = face.side === 'back';
  const meaning = meanings.join(' · ');
  const isHeardFirst = usePreference(preferences.audioRecall) && !isBack;
  const headword =
    isReverse && !isBack ? (
      <p className={styles.question}>{meaning}</p>
    ) : isHeardFirst ? (
      <SpokenHeadword text={expression} reading={kana} isOnTop={face.isOnTop} />
    ) : (
      <Headword text={expression} reading={kana} />
    );
  return (
    <AroundHeadword face={face} headword={headword}>
      {(isBack || !(isReverse || isHeardFirst)) && <Voice of={kana || expression} />}
      {isBack && meaning && <p className={styles.meaning}>{meaning}</p>}
      {isBack && partOfSpeech.length > 0 && (
        <p className={styles.detail}>{partOfSpeech.join(', ')}</p>
      )}
      <CardFaceFooter level={jlptLevel} isReverse={isReverse} />
    </AroundHeadword>
  );
}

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

function GrammarCardFace(face: FaceProps<GrammarCardContent>) {
  const { title, reading, structure, level, meanings, cloze } = face.content;
  if (face.side === 'front' && cloze) {
    return (
      <>
        <ClozeQuestion cloze={cloze} onAnswered={face.onClozeAnswered} />
        <CardFaceFooter level={level} />
      </>
    );
  }
  return (
    <AroundHeadword
      face={face}
      above={cloze && <ClozeSentenceLine cloze={cloze} answeredCorrectly={face.clozeAnswer} />}
      headword={<Headword text={title} reading={reading} />}
    >
      {structure && (
        <p lang="ja" className={styles.structure}>
          {structure}
        </p>
      )}
      {face.side === 'back' && (
        <div className={styles.explanations}>
          {meanings.map((meaning) => (
            <p key={meaning}>{meaning}</p>
          ))}
        </div>
      )}
      <CardFaceFooter level={level} />
    </AroundHeadword>
  );
}

/** In the corner, where it moves nothing. */
const Voice = ({ of }: { of: string }) => (
  <div className={styles.voice}>
    <PlayButton text={of} />
  </div>
);

const CardFaceFooter = ({ level, isReverse }: { level: JlptLevel; isReverse?: boolean }) => (
  <footer className={styles.footer}>
    <LabelChip level={level} />
    {isReverse && <ReverseMark />}
  </footer>
);

const ReverseMark = (): ReactNode => (
  <span className={styles.reverse}>
    <Icon of={swapHorizIcon} size={13} />
    EN→JP
  </span>
);
