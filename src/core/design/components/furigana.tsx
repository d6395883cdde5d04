import { createContext, useContext, type MouseEvent, type ReactNode } from 'react';

import { readingLook, type ReadingContext } from '../../text/ruby';
import { FuriganaChoice } from './furigana-scope';

import styles from './furigana.module.css';

const Answered = createContext<boolean | null>(null);

/** A question, until it is answered. Outside of one readings are always shown. */
export function QuestionScope({
  isAnswered,
  children,
}: {
  isAnswered: boolean;
  children: ReactNode;
}) {
  return <Answered value={isAnswered}>{children}</Answered>;
}

/** How readings stand there, and the class that hides them as long as nobody may see them. */
export function useReadings(context: ReadingContext) {
  const look = readingLook(context, useContext(FuriganaChoice), useContext(Answered));
  const waiting = context.slot === 'isolated' ? styles.word : styles.text;
  const hiding = { shown: undefined, none: undefined, waiting, kept: styles.kept }[look];
  return { look, hiding };
}

/** Whether a finger there shows the reading of a word that waits for it. */
export const showsReading = ({ target, nativeEvent }: MouseEvent): boolean =>
  nativeEvent instanceof PointerEvent &&
  nativeEvent.pointerType === 'touch' &&
  target instanceof Element &&
  !!target.closest(`.${styles.word}`)?.querySelector('[data-reading]');
