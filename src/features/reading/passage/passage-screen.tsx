import { useEffect, useRef, useState, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { quizIcon, spellcheckIcon } from '../../../core/design/icons/catalogue';
import { useInSight } from '../../../core/design/in-sight';
import { travel } from '../../../core/design/motion/travel';
import { to } from '../../../core/places';
import { TextFrame } from '../../../core/practice/text/text-frame';
import { hasCheckInFlight, passageOf } from '../../../core/practice/text/text-state';
import {
  CheckButton,
  UnsentNotice,
  useTypedField,
  type TypedField,
} from '../../../core/practice/text/typed-field';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ComprehensionSection } from '../questions/comprehension-section';
import { passageControllerProvider, type PassageController } from './passage-controller';
import { PassageDisplayBar, usePassageLook } from './passage-display-bar';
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
  const { check } = state;
  const typed = useTypedField(state, passage);
  const look = usePassageLook(passageOf(state)?.level ?? 'n5');
  const [highlighted, toggleHighlight, highlight] = useHighlightedParagraph();
  const questions = useRef<HTMLDivElement>(null);
  return (
    <TextFrame
      state={state}
      page={passage}
      typed={typed}
      shelf={to('/reading')}
      confirmLeave={typed.hasText && !check}
      title={t('Reading', 'Membaca')}
      announcement={
        check &&
        t(
          `${check.correctCount} of ${check.totalTokens} words matched`,
          `${check.correctCount} dari ${check.totalTokens} kata cocok`,
        )
      }
      footer={({ level }) => (
        <div className={styles.footer}>
          <PassageDisplayBar level={level} look={look} />
          <PassageActionButton {...{ state, passage, typed, questions }} />
        </div>
      )}
    >
      {(text) => (
        <>
          <PassageTextView
            passage={text}
            highlighted={highlighted}
            highlight={highlight}
            {...look}
          />
          <KumikoBand weight="hair" height={20} />
          <UnsentNotice state={state}>
            {t(
              "You can keep typing. Your reading stays on this device until you're back online to check it.",
              'Kamu tetap bisa mengetik. Ketikanmu tersimpan di perangkat ini sampai kamu online lagi untuk memeriksanya.',
            )}
          </UnsentNotice>
          {check ? (
            <ReadingResultView result={check} onRetry={() => passage.startOver()} />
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
              onShowEvidence={toggleHighlight}
            />
          </div>
        </>
      )}
    </TextFrame>
  );
}

/** The paragraph that answers a question. The page goes there when it is marked. */
function useHighlightedParagraph() {
  const [highlighted, setHighlighted] = useState<number | null>(null);
  const highlight = useRef<HTMLLIElement>(null);
  useEffect(() => {
    if (highlighted !== null) travelTo(highlight.current);
  }, [highlighted]);
  const toggle = (index: number) => setHighlighted(index === highlighted ? null : index);
  return [highlighted, toggle, highlight] as const;
}

/** The page scrolls until an element stands near its top. */
function travelTo(element: HTMLElement | null): void {
  const page = element?.closest('main');
  if (!element || !page) return;
  const topOf = (one: Element) => one.getBoundingClientRect().top;
  travel(page, () => topOf(element) - topOf(page) - page.clientHeight / 10);
}

/** The one next step, under the thumb. */
function PassageActionButton({
  state,
  passage,
  typed,
  questions,
}: {
  state: PassageState;
  passage: PassageController;
  typed: TypedField;
  questions: RefObject<HTMLDivElement | null>;
}) {
  const t = useText();
  const isThere = useInSight(questions);
  if (!state.check) {
    return (
      typed.hasText && (
        <CheckButton state={state} page={passage} typed={typed} icon={spellcheckIcon} />
      )
    );
  }
  if (state.questions.length === 0 || state.comprehension || isThere) return null;
  return (
    <Button wide icon={quizIcon} onTap={() => travelTo(questions.current)}>
      {t('Go to the questions', 'Lanjut ke pertanyaan')}
    </Button>
  );
}
