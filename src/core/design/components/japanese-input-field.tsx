import { writeKana } from '../../text/romaji-typing';
import { AnswerRevealBlock } from './answer-reveal-block';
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
  const textIn = (field: HTMLInputElement) => (convertRomaji ? writeKana(field) : field.value);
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
        onChange={({ target, nativeEvent }) => {
          const isComposing = nativeEvent instanceof InputEvent && nativeEvent.isComposing;
          onChange(isComposing ? target.value : textIn(target));
        }}
        // Many keyboards compose Latin words as well, and report no change when they have done so.
        onCompositionEnd={({ currentTarget }) => onChange(textIn(currentTarget))}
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
