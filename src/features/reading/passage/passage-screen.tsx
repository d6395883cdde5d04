import { useEffect, useRef, useState, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { quizIcon, spellcheckIcon } from '../../../core/design/icons/catalogue';
import { useInSight } from '../../../core/design/in-sight';
import { to } from '../../../core/places';
import { TextFrame, useTypedField, type TypedField } from '../../../core/practice/text/text-frame';
import { hasCheckInFlight, passageOf } from '../../../core/practice/text/text-state';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { ReadingPassage } from '../data/passage';
import { ComprehensionSection } from './comprehension-section';
import { useGlideTo } from './glide-to';
import { passageControllerProvider, type PassageController } from './passage-controller';
import { PassageDisplayBar, usePassageLook, type PassageLookChoice } from './passage-display-bar';
import type { PassageState } from './passage-state';
import { PassageTextView } from './passage-text';
import { countWordTokens } from './passage-words';
import { ReadingInputCard } from './reading-input-card';
import { ReadingResultView } from './reading-result-view';

import styles from './passage.module.css';

/** A text to read, to be typed as it is read, and to answer questions about. */
export function PassageScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const [state, passage] = useNotifier(passageControllerProvider(id));
  const typed = useTypedField(state, passage);
  const look = usePassageLook(passageOf(state)?.level ?? 'n5');
  const questions = useRef<HTMLDivElement>(null);
  return (
    <TextFrame
      state={state}
      page={passage}
      typed={typed}
      shelf={to('/reading')}
      confirmLeave={typed.hasText && !state.check}
      title={t('Reading', 'Membaca')}
      announcement={useAnnouncement(state)}
      footer={({ level }) => (
        <div className={styles.footer}>
          <PassageDisplayBar level={level} look={look} />
          <PassageActionButton
            state={state}
            hasInput={typed.hasText}
            onCheck={() => void passage.submit(typed.text.current)}
            questions={questions}
          />
        </div>
      )}
    >
      {(text, isGuest) => (
        <PassagePageBody {...{ text, isGuest, state, passage, look, typed, questions }} />
      )}
    </TextFrame>
  );
}

interface BodyProps {
  readonly text: ReadingPassage;
  readonly isGuest: boolean;
  readonly state: PassageState;
  readonly passage: PassageController;
  readonly look: PassageLookChoice;
  readonly typed: TypedField;
  readonly questions: RefObject<HTMLDivElement | null>;
}

function PassagePageBody({ text, isGuest, state, passage, look, typed, questions }: BodyProps) {
  const [highlighted, setHighlighted] = useState<number | null>(null);
  const highlight = useRef<HTMLLIElement>(null);
  const glideTo = useGlideTo();
  const toggleHighlightedParagraph = (index: number) =>
    setHighlighted(index === highlighted ? null : index);
  useEffect(() => {
    if (highlighted !== null) glideTo(highlight.current);
    // eslint-disable-next-line react/exhaustive-deps -- only when another paragraph is marked
  }, [highlighted]);
  return (
    <>
      <PassageTextView passage={text} highlighted={highlighted} highlight={highlight} {...look} />
      <KumikoBand weight="hair" height={20} />
      {state.check ? (
        <ReadingResultView
          result={state.check}
          isGuest={isGuest}
          onRetry={() => passage.startOver()}
        />
      ) : (
        <ReadingInputCard
          typed={typed}
          wordCount={countWordTokens(text)}
          enabled={!hasCheckInFlight(state)}
        />
      )}
      <div ref={questions}>
        <ComprehensionSection
          state={state}
          passage={passage}
          onShowEvidence={toggleHighlightedParagraph}
        />
      </div>
    </>
  );
}

/** The one next step, under the thumb. */
function PassageActionButton({
  state,
  hasInput,
  onCheck,
  questions,
}: {
  state: PassageState;
  hasInput: boolean;
  onCheck: () => void;
  questions: RefObject<HTMLDivElement | null>;
}) {
  const t = useText();
  const glideTo = useGlideTo();
  const isThere = useInSight(questions);
  if (!state.check) {
    return (
      hasInput && (
        <Button wide icon={spellcheckIcon} busy={hasCheckInFlight(state)} onTap={onCheck}>
          {t('Check', 'Periksa')}
        </Button>
      )
    );
  }
  if (state.questions.length === 0 || state.comprehension || isThere) return null;
  return (
    <Button wide icon={quizIcon} onTap={() => glideTo(questions.current)}>
      {t('Go to the questions', 'Lanjut ke pertanyaan')}
    </Button>
  );
}

function useAnnouncement({ check }: PassageState): string | null {
  const t = useText();
  if (!check) return null;
  const { correctCount, totalTokens } = check;
  return t(
    `${correctCount} of ${totalTokens} words matched`,
    `${correctCount} dari ${totalTokens} kata cocok`,
  );
}
