import { JpText } from '../../core/design/components/jp-text';
import { useTextSize } from '../../core/design/components/text-size';
import { GuidedOnly } from '../../core/design/density';
import { translateIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { displayTextStyle } from '../../core/design/type/text-styles';
import { useText } from '../../core/text/language';
import type { AssessmentQuestion, QuestionToken } from './data/assessment-question';

import styles from './assessment.module.css';

/** What is asked. */
export function QuestionPrompt({ question }: { question: AssessmentQuestion }) {
  const t = useText();
  switch (question.is) {
    case 'choice':
    case 'blank':
      return <PromptText text={question.question} tokens={question.questionTokens} />;
    case 'numberReading':
      return (
        <>
          <GuidedOnly>
            <p className={styles.text}>
              {t(
                "Write how you'd say this number in Japanese:",
                'Tulis cara membaca angka ini dalam bahasa Jepang:',
              )}
            </p>
          </GuidedOnly>
          <p style={displayTextStyle(30, { fontWeight: 700, tabular: true })}>
            {question.numericValue}
          </p>
        </>
      );
    case 'translation':
      return (
        <>
          <p className={styles.label}>
            <Icon of={translateIcon} size={16} />
            {question.direction === 'idToJa'
              ? t('Translate to Japanese', 'Terjemahkan ke bahasa Jepang')
              : t('Translate to Indonesian', 'Terjemahkan ke bahasa Indonesia')}
          </p>
          <PromptText text={question.prompt} />
        </>
      );
    case 'unknown':
      return (
        <p className={styles.text}>
          {t(
            'This question needs a newer version of the app.',
            'Soal ini butuh versi aplikasi yang lebih baru.',
          )}
        </p>
      );
  }
}

/** Below a sentence stands what it means. */
function PromptText({ text, tokens = [] }: { text: string; tokens?: readonly QuestionToken[] }) {
  const [sentence = '', ...meaning] = tokens.length > 0 ? [text] : text.split('\n');
  const size = useTextSize(sentence.length, [5, 9, 13, 21, 33]);
  if (!text) return null;
  return (
    <>
      <p className={styles.prompt}>
        <JpText text={sentence} segments={tokens} slot="carrier" size={size} />
      </p>
      {meaning.length > 0 && <p className={styles.meaning}>{meaning.join('\n')}</p>}
    </>
  );
}
