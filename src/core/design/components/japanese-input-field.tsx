import { useText } from '../../text/language';
import { AnswerRevealBlock } from './answer-reveal-block';
import { classes } from './classes';
import { japaneseTyping } from './japanese-typing';
import { SlideReveal } from './slide-reveal';

import styles from './answers.module.css';

/** An answer typed in Japanese. Once it is known, the expected answer comes out below. */
export function JapaneseInputField({
  value,
  onChange,
  hint,
  describedBy,
  enabled = true,
  convertRomaji = false,
  onSubmitted,
  isRight = null,
  expected,
  expectedCaption,
}: {
  value: string;
  onChange: (value: string) => void;
  /** Also its name when it is read aloud. */
  hint: string;
  /** The question, where the focus comes here without passing it: its id. */
  describedBy?: string;
  enabled?: boolean;
  /** For those without a Japanese keyboard: romaji becomes kana while it is typed. */
  convertRomaji?: boolean;
  onSubmitted?: ((value: string) => void) | undefined;
  /** Null until the answer was judged. Then the field looks like a judged option. */
  isRight?: boolean | null;
  expected?: string | null;
  expectedCaption?: string;
}) {
  const t = useText();
  const submit = () => onSubmitted?.(value);
  return (
    <div>
      <input
        {...japaneseTyping({ onChange, onSubmitted: submit, convertRomaji })}
        className={classes(styles.input, isRight !== null && styles[isRight ? 'right' : 'wrong'])}
        value={value}
        placeholder={hint}
        aria-label={hint}
        aria-describedby={describedBy}
        disabled={!enabled}
      />
      <SlideReveal>
        {expected && (
          <div className={styles.expected}>
            {!expectedCaption && (
              <p className="visually-hidden">{t('Right answer', 'Jawaban benar')}</p>
            )}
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
