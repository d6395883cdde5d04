import { useRef, useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { useFocusAfter } from '../../../core/practice/focus-after';
import { LiveRegion } from '../../../core/practice/live-region';
import { ReadAloud } from '../../../core/practice/read-aloud';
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
  const fragments = textsOf(question.fragments);
  const [order, setOrder] = useState(() => placesOf(textsOf(props.given), fragments));
  const sentence = useRef<HTMLFieldSetElement>(null);
  const offered = useRef<HTMLDivElement>(null);
  const submit = useRef<HTMLButtonElement>(null);
  useFocusAfter(
    order,
    () =>
      offered.current?.querySelector('button') ??
      submit.current ??
      sentence.current?.querySelector('button:last-child'),
  );
  if (fragments.length === 0) return <UnshowableQuestionNotice />;
  const isWhole = order.length === fragments.length;
  const sentenceOf = (places: readonly number[]) => places.map((place) => fragments[place]);
  const arrange = (next: readonly number[]) => {
    if (pending) return; // what is on its way stays in sight
    setOrder(next);
    if (isKeptAtOnce) onAnswer(next.length === fragments.length ? sentenceOf(next) : null);
  };
  return (
    <>
      {/* What the sentence means is the question: no verdict on the last one may cover it. */}
      <QuestionSheet {...props} question={{}}>
        <ReadAloud isNow>
          <p className={styles.meaning}>{textOrNull(question.instruction)}</p>
        </ReadAloud>
        <ChoiceTiles ref={sentence} label={t('Your sentence', 'Kalimatmu')}>
          {order.map((place) => (
            <FragmentChip
              key={place}
              text={fragments[place]}
              onTap={answered ? undefined : () => arrange(order.filter((one) => one !== place))}
            />
          ))}
        </ChoiceTiles>
      </QuestionSheet>
      <div ref={offered} className={styles.fragments}>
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
        <LiveRegion lang="ja" text={sentenceOf(order).join('')} />
      </div>
      {!isKeptAtOnce && (
        <Button
          ref={submit}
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

const textsOf = (value: unknown): readonly string[] =>
  Array.isArray(value) ? value.map((text) => textOrNull(text) ?? '') : [];

/** Where the pieces of a sentence lie. Two may be the same. */
function placesOf(sentence: readonly string[], fragments: readonly string[]): readonly number[] {
  const places: number[] = [];
  for (const piece of sentence) {
    places.push(fragments.findIndex((text, at) => text === piece && !places.includes(at)));
  }
  return places.includes(-1) ? [] : places;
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
