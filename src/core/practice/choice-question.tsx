import { useId } from 'react';

import { AnswerChoiceGroup } from '../design/components/answer-choice-group';
import { int, unlabelled } from '../records/kinds';
import { record } from '../records/record';
import { isJapanese } from '../text/kana';
import { useText, type Both } from '../text/language';

import styles from './choice-question.module.css';

/** The position of the answer that was chosen. */
export class Wave5ChoiceAnswer extends record('Wave5ChoiceAnswer', { index: unlabelled(int) }) {}

interface ChoiceQuestionProps {
  readonly question: { readonly prompt: Both; readonly choices: readonly Both[] };
  readonly canChoose: boolean;
  /** The answer is on its way to the server. */
  readonly busy: boolean;
  readonly answered: boolean;
  readonly chosen?: Wave5ChoiceAnswer | null;
  /** What the server has told about the question, once it was answered. */
  readonly reveal?: { readonly correctIndex: number | null } | null;
  readonly onChoose: (answer: Wave5ChoiceAnswer) => void;
}

/** A question on what was read. */
export function ChoiceQuestionView(props: ChoiceQuestionProps) {
  const { question, canChoose, busy, answered, chosen, reveal, onChoose } = props;
  const t = useText();
  const asked = useId();
  const prompt = t(question.prompt);
  const choices = question.choices.map((choice, value) => {
    const label = t(choice);
    return { value, label, isJapanese: isJapanese(label) };
  });
  return (
    <div className={styles.question}>
      {prompt && (
        <p id={asked} className={styles.prompt}>
          {prompt}
        </p>
      )}
      {choices.length > 1 && (
        <AnswerChoiceGroup
          label={t('Answer choices', 'Pilihan jawaban')}
          describedBy={asked}
          size="large"
          choices={choices}
          selected={chosen?.index ?? null}
          correct={reveal?.correctIndex ?? null}
          revealed={answered}
          pending={busy}
          onSelect={(index) => canChoose && onChoose(new Wave5ChoiceAnswer({ index }))}
        />
      )}
    </div>
  );
}
