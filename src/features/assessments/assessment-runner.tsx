import { Button } from '../../core/design/components/button';
import { QuestionScope } from '../../core/design/components/furigana';
import { ComesIntoSight } from '../../core/design/components/in-sight';
import { Note } from '../../core/design/components/note';
import { SlideReveal } from '../../core/design/components/slide-reveal';
import { StudySheet } from '../../core/design/components/study-sheet';
import { scheduleSendIcon } from '../../core/design/icons/catalogue';
import type { ApiFailure } from '../../core/network/failure';
import { useText } from '../../core/text/language';
import type { AssessmentController } from './assessment-controller';
import {
  assessmentQuestionCount,
  currentAssessmentQuestion,
  type AssessmentState,
} from './assessment-state';
import { QuestionAnswers } from './question-answers';
import { QuestionPrompt } from './question-prompt';

import styles from './assessment.module.css';

/** The sheet of the current question. Nothing on it says yet what is right. */
export function AssessmentRunner({
  state,
  assessment,
}: {
  state: AssessmentState;
  assessment: AssessmentController;
}) {
  const question = currentAssessmentQuestion(state);
  if (!question) return null;
  const { id } = question;
  const section = state.paper?.sections.find((one) => one.id === question.sectionId);
  return (
    <div className={styles.runner}>
      <StudySheet
        key={id}
        paper="exam"
        left={assessmentQuestionCount(state) - state.index - 1}
        head={section?.title}
        foot={
          <QuestionAnswers
            question={question}
            answer={state.answers.get(id) ?? null}
            selfGrade={state.selfGrades.get(id) ?? null}
            editable={state.phase === 'answering'}
            onAnswer={(answer) => assessment.setAssessmentAnswer(id, answer)}
            onSelfGrade={(correct) => assessment.setSelfGrade(id, correct)}
          />
        }
      >
        <QuestionScope isAnswered={false}>
          <QuestionPrompt question={question} />
        </QuestionScope>
      </StudySheet>
      <SlideReveal>
        {(state.isWaiting || state.failure) && (
          <ComesIntoSight>
            {state.failure ? (
              <SubmitFailure
                failure={state.failure}
                onReopen={() => void assessment.loadAssessment()}
              />
            ) : (
              <HandedIn />
            )}
          </ComesIntoSight>
        )}
      </SlideReveal>
    </div>
  );
}

export function HandedIn() {
  const t = useText();
  return (
    <Note icon={scheduleSendIcon} title={t('Handed in', 'Sudah dikumpulkan')}>
      {t(
        'Your answers are safe on this device. The result appears here once they have arrived. You can leave this page.',
        'Jawabanmu aman di perangkat ini. Hasilnya muncul di sini begitu jawabanmu terkirim. Halaman ini boleh ditutup.',
      )}
    </Note>
  );
}

function SubmitFailure({ failure, onReopen }: { failure: ApiFailure; onReopen: () => void }) {
  const t = useText();
  if (failure.is === 'notFound') {
    return (
      <Note
        tone="warn"
        action={
          <Button look="plain" onTap={onReopen}>
            {t('Open it again', 'Buka lagi')}
          </Button>
        }
      >
        {t(
          'This paper was handed in already, perhaps on another device.',
          'Lembar ini sudah dikumpulkan, mungkin lewat perangkat lain.',
        )}
      </Note>
    );
  }
  return (
    <Note tone="danger">
      {t(
        "Your answers didn't go through, so submit them again.",
        'Jawabanmu belum terkirim, jadi kirim sekali lagi.',
      )}
    </Note>
  );
}
