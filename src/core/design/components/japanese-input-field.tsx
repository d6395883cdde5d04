import { AnswerRevealBlock } from './answer-reveal-block';
import { japaneseTyping } from './japanese-typing';
import { SlideReveal } from './slide-reveal';

import styles from './answers.module.css';

/** An answer typed in Japanese. Once it is known, the expected answer comes out below. */
export function JapaneseInputField({
  value,
  onChange,
  hint,
  enabled = true,
  convertRomaji = false,
  onSubmitted,
  expected,
  expectedCaption,
}: {
  value: string;
  onChange: (value: string) => void;
  /** Also its name when it is read aloud. */
  hint: string;
  enabled?: boolean;
  /** For those without a Japanese keyboard: romaji becomes kana while it is typed. */
  convertRomaji?: boolean;
  onSubmitted?: ((value: string) => void) | undefined;
  expected?: string | null;
  expectedCaption?: string;
}) {
  const submit = () => onSubmitted?.(value);
  return (
    <div>
      <input
        {...japaneseTyping({ onChange, onSubmitted: submit, convertRomaji })}
        className={styles.input}
        value={value}
        placeholder={hint}
        aria-label={hint}
        disabled={!enabled}
      />
      <SlideReveal>
        {expected && (
          <div className={styles.expected}>
            <AnswerRevealBlock
              text={expected}
              {...(expectedCaption && { caption: expectedCaption })}
            />
          </div>
        )}
      </SlideReveal>
    </div>
  );
}
