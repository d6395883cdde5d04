import type { InputHTMLAttributes } from 'react';

import { completeKana, writeKana } from '../../text/romaji-typing';

interface JapaneseTyping {
  readonly onChange: (value: string) => void;
  readonly onSubmitted: (() => void) | undefined;
  /** For those without a Japanese keyboard: romaji becomes kana while it is typed. */
  readonly convertRomaji: boolean;
}

/** What every field for a Japanese answer has, however it looks. */
export function japaneseTyping({
  onChange,
  onSubmitted,
  convertRomaji,
}: JapaneseTyping): InputHTMLAttributes<HTMLInputElement> {
  const textIn = (field: HTMLInputElement) => (convertRomaji ? writeKana(field) : field.value);
  return {
    lang: 'ja',
    enterKeyHint: 'done',
    autoCapitalize: 'none',
    autoComplete: 'off',
    autoCorrect: 'off',
    spellCheck: false,
    onChange: ({ target, nativeEvent }) => {
      const isComposing = nativeEvent instanceof InputEvent && nativeEvent.isComposing;
      onChange(isComposing ? target.value : textIn(target));
    },
    // Many keyboards compose Latin words as well, and report no change when they have done so.
    onCompositionEnd: ({ currentTarget }) => onChange(textIn(currentTarget)),
    // Not every answer is checked at once: who goes on to the next question has typed this one to its end.
    onBlur: ({ currentTarget: field }) => {
      if (document.activeElement === field) return; // another window is in front, for a while
      const complete = completeKana(field.value);
      if (convertRomaji && complete !== field.value) onChange(complete);
    },
    onKeyDown: ({ key, repeat, nativeEvent }) => {
      // The first Enter belongs to the Japanese keyboard: it takes over what was composed.
      if (key === 'Enter' && !repeat && !nativeEvent.isComposing) onSubmitted?.();
    },
  };
}
