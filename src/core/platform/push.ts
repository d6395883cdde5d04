import { optional, text } from '../records/kinds';
import { record } from '../records/record';
import type { Time } from '../records/time';
import { provider } from '../state/provider';
import { readInAppLink } from './in-app-link';

/** What a tapped notification carries. */
export class PushPayload extends record('PushPayload', {
  link: optional(text),
  kind: optional(text),
}) {}

/** It travels as the query of an address. What leads out of the application is no link. */
export function decodePushPayload(payload: string | null): PushPayload {
  const carried = new URLSearchParams(payload ?? '');
  return new PushPayload({
    link: readInAppLink(carried.get('link')),
    kind: carried.get('kind'),
  });
}

export const encodePushPayload = ({ link, kind }: Pick<PushData, 'link' | 'kind'>): string =>
  new URLSearchParams({ link, kind }).toString();

/** What a notification is made of, as the server sends it too. */
export interface PushData {
  readonly title: string;
  readonly body?: string;
  readonly kind: string;
  readonly link: string;
  /** A card that waits, and its reading. */
  readonly cardWord?: string;
  readonly cardReading?: string;
}

/** The waiting card, with its reading where that says more. */
export const studyCardLine = ({ cardWord: word, cardReading: reading }: PushData) =>
  word && reading && reading !== word ? `${word}（${reading}）` : word;

/** What there is to remind of from a time on, until the next one begins. Null: nothing. */
export interface Reminder {
  readonly from: Time;
  readonly data: PushData | null;
}

/** A reminder a day, at that hour wherever the device is. */
export interface ReminderPlan {
  readonly hour: number;
  readonly until: Time;
  readonly reminders: readonly Reminder[];
}

/** `default`: the learner has not been asked yet. */
export type PushPermission = 'granted' | 'denied' | 'default';

/** The notifications of the system. */
export interface PushService {
  readonly permission: PushPermission;
  /** Whether a reminder also comes once the application is closed. Only such a one is worth offering. */
  readonly keepsReminders: boolean;
  askPermission(): Promise<PushPermission>;
  /** Shows the system's settings for this application; false where there is no way. */
  openSettings(): boolean;
  /** Hears which notifications are tapped; returns the way to stop. */
  listen(tapped: (payload: PushPayload) => void): () => void;
  /** Reminds while the application is put aside. A plan takes the place of the last; null takes that back. */
  remind(plan: ReminderPlan | null): void;
}

const disabledPushService: PushService = {
  permission: 'denied',
  keepsReminders: false,
  askPermission: async () => 'denied',
  openSettings: () => false,
  listen: () => () => {},
  remind: () => {},
};

export const pushService = provider<PushService>('pushService', () => disabledPushService);
