import { AnswerRevealBlock } from './answer-reveal-block';
import { SlideReveal } from './slide-reveal';

import styles from './answers.module.css';

/** An answer typed in Japanese. Once it is known, the expected answer comes out below. */
export function JapaneseInputField({
  value,
  onChange,
  hint,
  enabled = true,
  onSubmitted,
  expected,
  expectedCaption,
}: {
  value: string;
  onChange: (value: string) => void;
  /** Also its name when it is read aloud. */
  hint: string;
  enabled?: boolean;
  onSubmitted?: ((value: string) => void) | undefined;
  expected?: string | null;
  expectedCaption?: string;
}) {
  return (
    <div>
      <input
        lang="ja"
        className={styles.input}
        value={value}
        placeholder={hint}
        aria-label={hint}
        disabled={!enabled}
        enterKeyHint="done"
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        onChange={(event) => onChange(event.target.value)}
        onKeyDown={(event) => {
          // The first Enter belongs to the Japanese keyboard: it takes over what was composed.
          if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
          onSubmitted?.(value);
        }}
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
