import { japaneseSemanticsFor, loneWord, rubySegmentsFor, spokenLabel } from '../../text/ruby';

import styles from './jp-text.module.css';

/** A Japanese word inside a sentence of another language, in the size and colour of the sentence. */
export function JpWord({ text, reading = null }: { text: string; reading?: string | null }) {
  const segments = rubySegmentsFor({ text, reading });
  const spoken = spokenLabel(japaneseSemanticsFor(segments, loneWord));
  if (spoken === text) {
    return (
      <span lang="ja" className={styles.inline}>
        {text}
      </span>
    );
  }
  return (
    <span lang="ja" className={styles.inline}>
      <span className={styles.label}>{spoken}</span>
      <span aria-hidden="true">{text}</span>
    </span>
  );
}

/** A sentence in the learner's language that quotes Japanese: each quote is read aloud as Japanese. */
export const MixedText = ({ text }: { text: string }) =>
  text
    .split(japanese)
    .map((part, index) => (index % 2 === 1 ? <JpWord key={index} text={part} /> : part));

const japanese =
  /([\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}][\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*)/u;
