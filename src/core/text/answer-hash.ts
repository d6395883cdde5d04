import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { hiraganaForm } from './kana';

/** Recognises an answer without holding it, so that it cannot be read from what is on the device. */
export const answerHash = (nonce: string, answer: string): string =>
  bytesToHex(sha256(utf8ToBytes(`${nonce}:${answer}`)));

export interface AnswerToken {
  readonly nonce: string;
  readonly token: string;
}

export const matchesAnswerHash = ({ nonce, token }: AnswerToken, answer: string): boolean =>
  answerHash(nonce, answer) === token.toLowerCase();

/** One width for every letter and kana, with its sound mark as a part of it. */
export const foldJapaneseWidth = (text: string): string =>
  text.replaceAll('゛', '\u3099').replaceAll('゜', '\u309a').normalize('NFKC');

/** How an answer may be typed makes no difference: script, width, blanks and capitals. */
export const typedAnswerForm = (text: string): string =>
  hiraganaForm(foldJapaneseWidth(text)).replace(/\s+/g, '').toLowerCase();
