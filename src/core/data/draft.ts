import { family } from '../account/provider';
import { clockProvider } from '../platform/clock';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { deepEquals } from '../records/equality';
import { textOrNull, type JsonObject } from '../records/json/values';
import type { Duration, Time } from '../records/time';
import { newUuid } from '../records/uuid';
import { controller, Notifier } from '../state/notifier';

/** Where lies what a learner has written and nobody else has yet. */
export const draftPlace = (name: string): string => `velunkora_draft ${name}`;

/** What nobody has gone on with for so long is given up, or there is nothing left that it belongs to. */
const lasting: Duration = 30 * 86_400_000;

/** One without a time is of an earlier version, and may be new. */
export const isGivenUp = (writtenAt: unknown, now: Time): boolean =>
  now - Number(writtenAt ?? now) > lasting;

/** What is being sent. The server takes it only once under this id. */
export interface Sealed<T> {
  readonly written: T;
  readonly id: string;
}

class Draft<T extends object> extends Notifier<T, string> {
  private place = '';
  private own!: Prefs;
  /** The id under which exactly this leaves. */
  private sentAs: string | null = null;

  constructor(
    private readonly name: string,
    private readonly read: (kept: JsonObject) => T,
  ) {
    super();
  }

  build(): T {
    this.place = draftPlace(`${this.name} ${this.key}`);
    this.own = this.ref.watch(ownPrefs);
    const kept = this.own.readJson(this.place) ?? {};
    this.sentAs = textOrNull(kept.sentAs);
    return this.read(kept);
  }

  write(changes: Partial<T>): void {
    // Kept from the beginning: when it leaves, the device may have no room to note it.
    this.keep({ ...this.state, ...changes }, newUuid());
  }

  seal(): Sealed<T> {
    const id = this.sentAs ?? newUuid();
    this.keep(this.state, id);
    return { written: this.state, id };
  }

  /** It has arrived. What has been written meanwhile stays. */
  clear({ id }: Sealed<T>): void {
    if (this.sentAs === id) this.keep(this.read({}), null);
  }

  private keep(written: T, sentAs: string | null): void {
    this.state = written;
    this.sentAs = sentAs;
    if (deepEquals(written, this.read({}))) this.own.remove(this.place);
    else this.own.writeJson(this.place, { ...written, sentAs, writtenAt: this.now });
  }

  private get now(): Time {
    return this.ref.read(clockProvider).now();
  }
}

/**
 * What a learner is writing, by the place to which it belongs. It stays on the device until it has
 * arrived, also when the page is left or the application ends. `read` gives it back from there; from
 * nothing it gives an empty one.
 *
 *     const sent = ref.control(commentDraft(taskId)).seal();
 *     const answer = await send(sent.written, sent.id);
 *     if (answer.is === 'Ok') ref.control(commentDraft(taskId)).clear(sent);
 */
export const draft = <T extends object>(name: string, read: (kept: JsonObject) => T) =>
  family(
    name,
    controller(() => new Draft(name, read)),
  );

/** One that is a text and nothing else. */
export const textDraft = (name: string) =>
  draft(name, ({ text }) => ({ text: textOrNull(text) ?? '' }));

/** To what belongs all that has been written under this name and has not arrived. */
export function begunDrafts(own: Prefs, name: string): readonly string[] {
  const start = draftPlace(`${name} `);
  return own.keys.filter((place) => place.startsWith(start)).map((one) => one.slice(start.length));
}

/** Whether a learner is writing something here that has not arrived. */
export const hasDraft = (own: Prefs, now: Time): boolean =>
  own.keys
    .filter((place) => place.startsWith(draftPlace('')))
    .some((place) => !isGivenUp(own.readJson(place)?.writtenAt, now));
