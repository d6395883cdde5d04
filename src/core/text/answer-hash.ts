import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** Recognises an answer without holding it, so that it cannot be read from what is on the device. */
export const answerHash = (nonce: string, answer: string): string =>
  bytesToHex(sha256(utf8ToBytes(`${nonce}:${answer}`)));

export interface AnswerToken {
  readonly nonce: string;
  readonly token: string;
}

export const matchesAnswerHash = ({ nonce, token }: AnswerToken, answer: string): boolean =>
  answerHash(nonce, answer) === token.toLowerCase();
