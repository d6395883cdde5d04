import { withTopicHeard } from '../../src/core/text/kana';
import { normalizeAnswer, shortenVowels } from '../../src/core/text/word-answer';

/** こんにちは is typed as konnichiwa and as konnichiha. */
export const typedSound = (text: string): string => withTopicHeard(normalizeAnswer(text));

/** As most people type them: tokyo for とうきょう, kekon for けっこん, and konya for こんや. */
export const shortened = (sound: string): string =>
  shortenVowels(sound)
    .replaceAll('っ', '')
    .replace(/ん[あいうえおやゆよ]/g, (pair) => runTogether[pair] ?? pair);

const runTogether: { readonly [pair: string]: string } = {
  んあ: 'な',
  んい: 'に',
  んう: 'ぬ',
  んえ: 'ね',
  んお: 'の',
  んや: 'にゃ',
  んゆ: 'にゅ',
  んよ: 'にょ',
};
