/*
 * Turns whatever was thrown into texts that can be kept and sent, and defines the record that
 * holds them. Type, message and stack are worked out first, since the fingerprint is computed from
 * these three. Message and stack have secrets replaced on the way.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { droppingReader, needed } from '../../records/json/readers';
import { booleanOrNull, dateOrNull, textOrNull } from '../../records/json/values';
import { flag, optional, text, time } from '../../records/kinds';
import { record } from '../../records/record';
import { isoText } from '../../records/time';

/** An error that nobody expected, as it is kept and sent. */
export class CrashReport extends record('CrashReport', {
  id: text,
  type: text,
  message: text,
  stack: text,
  /** The same for the same fault, whatever numbers and names it was about. */
  fingerprint: text,
  fatal: flag,
  boundary: optional(text),
  occurredAt: time,
}) {
  toJson() {
    const { occurredAt, ...json } = this;
    return { ...json, occurredAt: isoText(occurredAt) };
  }
}

export const readCrashReport = droppingReader(CrashReport, {
  id: needed(textOrNull),
  type: needed(textOrNull),
  message: needed(textOrNull),
  stack: needed(textOrNull),
  fingerprint: needed(textOrNull),
  fatal: needed(booleanOrNull),
  boundary: textOrNull,
  occurredAt: needed(dateOrNull),
});

/**
 * A thrown value need not be an Error: null gives "[object Null]", of which the slice leaves
 * "Null".
 */
export function errorTypeName(error: unknown): string {
  if (error instanceof Error) return error.name;
  return typeof error === 'string' ? 'String' : Object.prototype.toString.call(error).slice(8, -1);
}

const longest = 512;

export function crashMessageOf(error: unknown): string {
  // Secrets are replaced before the cut, or half a secret at the edge might no longer fit its
  // pattern. A blank message becomes the type name.
  const message = withoutSecrets(String(error).trim()) || errorTypeName(error);
  return message.length > longest ? `${message.slice(0, longest)}...` : message;
}

export const crashStackOf = (error: unknown): string =>
  withoutSecrets(error instanceof Error ? (error.stack ?? '') : '');

export function crashFingerprint(message: string, stack: string, type: string): string {
  // Addresses go first: by digits alone 0x1f would become NxNf and still differ from 0x1a. A
  // message such as Card 12 'neko' ends as Card N S.
  const normalised = withoutAddresses(message)
    .replace(/[0-9]+/g, 'N')
    .replace(/["'][^"']*["']/g, 'S');
  const lines = stack.split('\n').map((line) => line.trim());
  // Chromium puts the message before them.
  const frames = lines.filter((line) => /^at |@/.test(line)).slice(0, 3);
  // The zero character keeps the parts apart, so that text moving from one to the next gives
  // another hash. Line numbers in the frames are left in and do count.
  const input = [type, normalised, frames.map(withoutAddresses).join('|')].join('\0');
  return bytesToHex(sha256(utf8ToBytes(input))).slice(0, 16);
}

const withoutAddresses = (line: string) => line.replace(/0x[0-9a-fA-F]+/g, '0xX');

/** Errors quote what they were about. That may be a token, a password or somebody's e-mail. */
const secrets: readonly [RegExp, string][] = [
  [/([?&][^=&\s]+=)[^&\s"')]+/g, '$1[redacted]'],
  [/\bBearer\s+\S+/gi, '[redacted]'],
  [/\beyJ[\w-]+(\.[\w-]*)*/g, '[redacted]'],
  [
    /((?:password|token|secret|authorization|cookie)["']?\s*[:=]\s*)(["']?)[^\s"',}]+\2/gi,
    '$1[redacted]',
  ],
  [/[\w.+-]+@[\w-]+(\.[\w-]+)+/g, '[redacted]'],
];

/**
 * The order matters: in "authorization: Bearer abc" the later pattern for named values would take
 * only the word Bearer and leave abc behind.
 */
const withoutSecrets = (written: string) =>
  secrets.reduce((left, [secret, instead]) => left.replace(secret, instead), written);
