import type { ComponentProps } from 'react';

import styles from './mixed-text.module.css';

/** A Japanese word inside a sentence of another language, in the size and colour of the sentence. */
const JpWord = ({ text }: { text: string }) => (
  <span lang="ja" className={styles.quote}>
    {text}
  </span>
);

/** A sentence in the learner's language that quotes Japanese: each quote is read aloud as Japanese. */
export const MixedText = ({ text }: { text: string }) =>
  text
    .split(japanese)
    .map((part, index) => (index % 2 === 1 ? <JpWord key={index} text={part} /> : part));

/**
 * Name and content of a button. An `aria-label` is read in the one voice of its element: one that quotes
 * Japanese becomes a text, which is heard in place of what is seen.
 */
export function called({ lang, 'aria-label': name, children }: Called): Called {
  if (!name || lang || !japanese.test(name)) return { 'aria-label': name, children };
  return {
    'aria-label': undefined,
    children: (
      <>
        <span className="visually-hidden">
          <MixedText text={name} />
        </span>
        <span aria-hidden="true" className={styles.shown}>
          {children}
        </span>
      </>
    ),
  };
}

type Called = Pick<ComponentProps<'button'>, 'lang' | 'aria-label' | 'children'>;

const japanese =
  /([\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}][\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー々〜～、。「」]*)/u;
