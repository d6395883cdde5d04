import { AnswerChoiceGroup } from '../../../core/design/components/answer-choice-group';
import { JpText } from '../../../core/design/components/jp-text';
import { LiveRegion } from '../../../core/practice/live-region';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { useText } from '../../../core/text/language';
import type { ClozeItem } from '../kinds/grammar-card';
import {
  clozeAnswerText,
  clozeSegments,
  clozeText,
  openBlank,
  type ClozeAnswer,
} from './cloze-answer';

import styles from './card-face.module.css';

/** The sentence with its answer, the learner's own beside it, and what to make of that. */
export function ClozeSentenceLine({
  cloze,
  answer,
  isSaid,
}: {
  cloze: ClozeItem;
  answer?: ClozeAnswer | undefined;
  isSaid: boolean;
}) {
  const right = clozeAnswerText(cloze);
  return (
    <div>
      <ReadAloud isNow={isSaid} japanese={clozeText(cloze, true)}>
        <JpText
          segments={clozeSegments(cloze, right ?? openBlank)}
          slot="carrier"
          size={18}
          textAlign="center"
        />
      </ReadAloud>
      {answer && (
        <div className={styles.answered}>
          {answer.given !== null && (
            <GivenAnswer given={answer.given} right={answer.isCorrect ? answer.given : right} />
          )}
          <Advice answer={answer} />
        </div>
      )}
    </div>
  );
}

/** Heard behind the sentence. Whether the answer was right is seen by the tiles, and has to be said. */
function Advice({ answer: { given, isCorrect } }: { answer: ClozeAnswer }) {
  const t = useText();
  const verdict = isCorrect ? t('Correct.', 'Benar.') : t('Not quite.', 'Belum tepat.');
  const advice = isCorrect
    ? t('Grade how well you knew it.', 'Nilai seberapa paham kamu tadi.')
    : t(
        'Choose Again and this point comes back soon.',
        'Pilih Ulangi supaya poin ini segera muncul lagi.',
      );
  return (
    <>
      <p aria-hidden="true" className={styles.verdict}>
        {advice}
      </p>
      <LiveRegion text={given === null ? advice : `${verdict} ${advice}`} />
    </>
  );
}

/** The tile that was chosen, or what was typed; beside a wrong one the right one. */
function GivenAnswer({ given, right }: { given: string; right: string | null }) {
  const t = useText();
  const answers = new Set([given, right ?? given]);
  return (
    <AnswerChoiceGroup
      label={t('Answers', 'Jawaban')}
      columns={2}
      choices={Array.from(answers, (label) => ({ value: label, label, isJapanese: true }))}
      selected={given}
      correct={right}
      revealed
      onSelect={() => {}}
    />
  );
}
