import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { ApiFailure } from '../../core/network/failure';
import { AnswerFeedbackView } from '../../core/practice/answer-feedback';
import { ChoiceQuestionView, type Wave5ChoiceAnswer } from '../../core/practice/choice-question';
import { GuestPracticeBanner } from '../../core/practice/guest-notices';
import { practiceStatusShapeOf } from '../../core/practice/practice-status';
import { PracticeStatusNotice } from '../../core/practice/practice-status-notice';
import { SentenceBuilder } from '../../core/practice/sentence-builder';
import { useRouter } from '../../core/router/context';
import { both, useText } from '../../core/text/language';
import { Example } from '../example';

import styles from '../gallery.module.css';

const words = [
  { text: '休みます', reading: 'やすみます' },
  { text: '日曜日', reading: 'にちようび' },
  { text: 'は' },
  { text: '公園', reading: 'こうえん' },
  { text: '友だち', reading: 'ともだち' },
  { text: 'で' },
  { text: 'と' },
];

const refusals = [
  ApiFailure.conflict(),
  ApiFailure.unprocessable(),
  ApiFailure.rateLimited({ code: 'cooldown' }),
];

export function Practice() {
  const t = useText();
  const router = useRouter();
  return (
    <>
      <Example name="Kana quiz" use="A whole practice made of the kit: src/gallery/kana-quiz.">
        <Button onTap={() => router.go('/kana-quiz')}>{t('Begin', 'Mulai')}</Button>
      </Example>
      <Builder />
      <Comprehension />
      <Example name="PracticeStatusNotice" use="A refusal that leaves the session as it is.">
        {refusals.map((failure) => {
          const shape = practiceStatusShapeOf(failure);
          return (
            shape && <PracticeStatusNotice key={failure.is} shape={shape} onRecovery={() => {}} />
          );
        })}
      </Example>
      <Example name="GuestPracticeBanner" use="Before guests begin to practise.">
        <GuestPracticeBanner onSignIn={() => {}} />
      </Example>
    </>
  );
}

function Builder() {
  const t = useText();
  const [submitted, submit] = useState<readonly string[] | null>(null);
  return (
    <Example name="SentenceBuilder" use="Words to be put in order. Hold one to carry it.">
      <div className={styles.sheet} style={{ height: 560 }}>
        <SentenceBuilder
          words={words}
          enabled={!submitted}
          answered={submitted !== null}
          submitted={submitted}
          note={t(
            "This quiz doesn't show the correct order.",
            'Kuis ini tidak menampilkan urutan yang benar.',
          )}
          onSubmit={submit}
        >
          <p>
            {t(
              'On Sundays I rest in the park with a friend.',
              'Hari Minggu saya beristirahat di taman dengan teman.',
            )}
          </p>
        </SentenceBuilder>
      </div>
    </Example>
  );
}

const question = {
  prompt: both('Where does Yuki go on Sunday?', 'Yuki pergi ke mana hari Minggu?'),
  choices: [both('To the sea', 'Ke laut'), both('To the park', 'Ke taman')],
};
const explanation = both('He says so in the second sentence.', 'Itu ada di kalimat kedua.');

function Comprehension() {
  const [chosen, choose] = useState<Wave5ChoiceAnswer | null>(null);
  const correct = chosen?.index === 1;
  return (
    <Example name="ChoiceQuestionView, AnswerFeedbackView" use="A question on what was read.">
      <ChoiceQuestionView
        question={question}
        canChoose={!chosen}
        busy={false}
        answered={chosen !== null}
        chosen={chosen}
        reveal={{ correctIndex: 1 }}
        onChoose={choose}
      />
      {chosen && <AnswerFeedbackView correct={correct} reveal={{ category: null, explanation }} />}
    </Example>
  );
}
