import styles from './jp-text.module.css';

/** A Japanese word inside a sentence of another language, in the size and colour of the sentence. */
const JpWord = ({ text }: { text: string }) => (
  <span lang="ja" className={styles.inline}>
    {text}
  </span>
);

/** A sentence in the learner's language that quotes Japanese: each quote is read aloud as Japanese. */
export const MixedText = ({ text }: { text: string }) =>
  text
    .split(japanese)
    .map((part, index) => (index % 2 === 1 ? <JpWord key={index} text={part} /> : part));

const japanese =
  /([\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}][\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*)/u;
