import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { textOrNull } from '../../../core/records/json/values';
import { useText } from '../../../core/text/language';
import { QuestionSheet } from './question-sheet';
import type { VersusQuestionProps } from './question-view';
import { UnshowableQuestionNotice } from './unshowable-question-notice';

import styles from './match.module.css';

/** A sentence in pieces. A tap sets one behind the others, another tap takes it back. */
export function FragmentOrderQuestion(props: VersusQuestionProps) {
  const { question, answered, pending = false, isKeptAtOnce = false, onAnswer } = props;
  const t = useText();
  const [order, setOrder] = useState<readonly number[]>([]);
  const fragments = Array.isArray(question.fragments)
    ? question.fragments.map((fragment) => textOrNull(fragment) ?? '')
    : [];
  if (fragments.length === 0) return <UnshowableQuestionNotice />;
  const isWhole = order.length === fragments.length;
  const sentenceOf = (places: readonly number[]) => places.map((place) => fragments[place]);
  const arrange = (next: readonly number[]) => {
    setOrder(next);
    if (isKeptAtOnce) onAnswer(next.length === fragments.length ? sentenceOf(next) : null);
  };
  return (
    <>
      {/* What the sentence means is the question: no verdict on the last one may cover it. */}
      <QuestionSheet {...props} question={{}}>
        <p className={styles.meaning}>{textOrNull(question.instruction)}</p>
        <ChoiceTiles label={t('Your sentence', 'Kalimatmu')}>
          {order.map((place) => (
            <FragmentChip
              key={place}
              text={fragments[place]}
              onTap={answered ? undefined : () => arrange(order.filter((one) => one !== place))}
            />
          ))}
        </ChoiceTiles>
      </QuestionSheet>
      <div className={styles.fragments}>
        <ChoiceTiles>
          {fragments.map((text, place) => (
            <FragmentChip
              key={place}
              text={text}
              isTaken={order.includes(place)}
              onTap={answered ? undefined : () => arrange([...order, place])}
            />
          ))}
        </ChoiceTiles>
      </div>
      {!isKeptAtOnce && (
        <Button
          wide
          disabled={answered || pending || !isWhole}
          onTap={() => onAnswer(sentenceOf(order))}
        >
          {t('Submit', 'Kirim')}
        </Button>
      )}
    </>
  );
}

/** What was taken leaves its place free, so that nothing moves under the finger. */
const FragmentChip = ({
  text = '',
  isTaken = false,
  onTap,
}: {
  text: string | undefined;
  isTaken?: boolean;
  onTap: (() => void) | undefined;
}) => (
  <ChoiceTile dashed={isTaken} onTap={onTap}>
    <span lang="ja" className={styles.fragment}>
      {text}
    </span>
  </ChoiceTile>
);
