import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { JapaneseInputField } from '../../core/design/components/japanese-input-field';
import { isJapanese, isKanaWord } from '../../core/text/kana';
import { useText } from '../../core/text/language';
import { typedText, type AnswerProps, type Variant } from './answer-props';
import { TranslationAnswer } from './translation-answer';

/** The place to answer, in the form of the question. */
export function QuestionAnswers({ question, ...props }: AnswerProps) {
  const t = useText();
  const { answer, editable, onAnswer } = props;
  const field = { value: typedText(answer), enabled: editable, onChange: onAnswer };
  switch (question.is) {
    case 'choice':
      return <Choices question={question} {...props} />;
    case 'blank':
      // There is one field only: with more gaps it takes a newer version.
      return question.blanks > 1 ? (
        <p>
          {t(
            'This question needs a newer version of the app.',
            'Soal ini butuh versi aplikasi yang lebih baru.',
          )}
        </p>
      ) : (
        <JapaneseInputField {...field} hint={t('Type your answer', 'Ketik jawaban')} />
      );
    case 'numberReading':
      return (
        <JapaneseInputField
          {...field}
          convertRomaji
          hint={t('For example, さんじゅうご', 'Misalnya, さんじゅうご')}
        />
      );
    case 'translation':
      return <TranslationAnswer question={question} {...props} />;
    case 'unknown':
      return null;
  }
}

function Choices({ question, answer, editable, onAnswer }: AnswerProps<Variant<'choice'>>) {
  const t = useText();
  const choices = question.choices.map((label, value) => {
    const kana = question.choicesKana[value] ?? '';
    return {
      value,
      label,
      isJapanese: isJapanese(label),
      reading: isKanaWord(kana) && kana !== label ? kana : null,
    };
  });
  return (
    <AnswerChoiceGroup
      label={t('Answer choices', 'Pilihan jawaban')}
      choices={choices}
      selected={typeof answer === 'number' ? answer : null}
      onSelect={(index) => editable && onAnswer(index)}
    />
  );
}
