import { useEffect, useRef, useState } from 'react';

import { Card } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { MixedText } from '../../../core/design/components/mixed-text';
import { checkCircleFillIcon, visibilityIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import { completeKana } from '../../../core/text/romaji-typing';
import { asksForLatin, isAcceptedAnswer } from '../../../core/text/typed-answer';
import { BlankLineText } from './blank-line-text';
import { SpokenLine } from './exercise';
import { fillBlanks, type ComicPanel } from './fill-the-scene';
import type { LessonBlockContext } from './lesson-block-context';
import { LessonJapaneseText } from './lesson-japanese-text';
import { SmallButton } from './small-button';
import { SpeakButton } from './speak-button';
import { useWhenDone } from './when-done';

import styles from './scene.module.css';

interface BubbleProps {
  readonly panel: ComicPanel;
  readonly context: LessonBlockContext;
}

/** What somebody else says. */
export function SpokenBubble({
  panel: { japanese, hint },
  context,
  readings,
}: BubbleProps & { readings: ReadonlyMap<string, string> }) {
  const t = useText();
  if (!japanese && !hint) return null;
  return (
    <div className={styles.theirs}>
      <Card>
        {japanese && (
          <SpokenLine
            play={
              <SpeakButton
                label={t('Play this line', 'Putar baris ini')}
                onTap={() => void context.audio.speakLessonText(japanese)}
              />
            }
          >
            <LessonJapaneseText
              text={japanese}
              reading={readings.get(japanese) ?? null}
              slot="carrier"
            />
          </SpokenLine>
        )}
        {hint && (
          <p className={styles.hint}>
            <MixedText text={hint} />
          </p>
        )}
      </Card>
    </div>
  );
}

/** `shown`: the learner asked for the answer. */
type BubbleStatus = 'empty' | 'ok' | 'wrong' | 'shown';

const edges = { empty: undefined, ok: 'ok', wrong: 'danger', shown: undefined } as const;

/** What the learner says, once the gap is filled. */
export function GapBubble({ panel, context, onFilled }: BubbleProps & { onFilled: () => void }) {
  const t = useText();
  const [typed, type] = useState('');
  const [status, setStatus] = useState<BubbleStatus>('empty');
  const isSolved = status === 'ok' || status === 'shown';
  useWhenDone(isSolved, onFilled);
  const bubble = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (isSolved && bubble.current) gapAfter(bubble.current)?.focus();
  }, [isSolved]);
  const line = panel.japanese ?? '';
  const inKana = !asksForLatin(panel.acceptedAnswers);
  const checkBubble = () => {
    const answer = inKana ? completeKana(typed) : typed;
    const isRight = isAcceptedAnswer(answer, panel.acceptedAnswers);
    type(answer);
    setStatus(isRight ? 'ok' : 'wrong');
    if (isRight) void context.audio.speakLessonText(fillBlanks(line, answer), false);
  };
  const showBubbleAnswer = () => {
    type(panel.acceptedAnswers[0] ?? '');
    setStatus('shown');
  };
  return (
    <div ref={bubble} className={styles.mine}>
      <Card edge={edges[status]}>
        <BlankLineText
          line={line}
          value={typed}
          enabled={!isSolved}
          isWrong={status === 'wrong'}
          inKana={inKana}
          onChange={(text) => {
            type(text);
            setStatus('empty');
          }}
          onSubmitted={checkBubble}
        />
        {panel.hint && (
          <p className={classes(styles.hint, isSolved && styles.done)}>
            <MixedText text={panel.hint} />
          </p>
        )}
        <div className={styles.actions}>
          {isSolved ? (
            <SolvedMark status={status} />
          ) : (
            <>
              <SmallButton look="tonal" onTap={checkBubble}>
                {t('Check', 'Periksa')}
              </SmallButton>
              <SmallButton onTap={showBubbleAnswer}>
                {t('Show answer', 'Lihat jawaban')}
              </SmallButton>
            </>
          )}
        </div>
        <output className="visually-hidden">
          {status === 'wrong' && t('Not quite', 'Belum tepat')}
          {status === 'ok' && t('Correct!', 'Tepat!')}
          {status === 'shown' && <span lang={inKana ? 'ja' : undefined}>{typed}</span>}
        </output>
      </Card>
    </div>
  );
}

/** The next one in the scene that is open. */
const gapAfter = (bubble: HTMLElement): HTMLInputElement | undefined =>
  [...(bubble.parentElement?.querySelectorAll<HTMLInputElement>('input:enabled') ?? [])].find(
    (gap) => bubble.compareDocumentPosition(gap) & Node.DOCUMENT_POSITION_FOLLOWING,
  );

const SolvedMark = ({ status }: { status: 'ok' | 'shown' }) => (
  <span className={status === 'ok' ? styles.solved : styles.shown}>
    <Icon of={status === 'ok' ? checkCircleFillIcon : visibilityIcon} size={20} />
  </span>
);
