import { handedOnTexts } from '../account/guest-texts';
import { family } from '../account/provider';
import { isGivenUp } from '../data/draft';
import { readTypedText, TypedText } from '../models/typed-text';
import { clockProvider, type Clock } from '../platform/clock';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { jsonObjectOrNull } from '../records/json/values';
import type { Time } from '../records/time';
import { newUuid } from '../records/uuid';

const most = 40;

type Typed = ReadonlyMap<string, TypedText>;

/** Keeps on this device what a learner types to have it checked, by what it is about: those typed last. */
export class TypedTexts {
  constructor(
    private readonly prefs: Prefs,
    private readonly clock: Clock,
    private readonly place: string,
  ) {}

  read(about: string): TypedText {
    return this.readAll().get(about) ?? new TypedText();
  }

  /** What the text is about that was begun last, of those that nobody has checked. */
  get lastUnfinished(): string | null {
    const unfinished = [...this.readAll()].filter(([, typed]) => typed.isUnfinished);
    return unfinished.at(-1)?.[0] ?? null;
  }

  /** Keeps how the last attempt went. */
  write(about: string, text: string): void {
    // With the id already: when it leaves, the device may have no room to note it.
    this.save(about, this.read(about).copy({ text, sentAs: newUuid() }));
  }

  /** Gives the id for the way to the server: the same for the same text, which then counts once. */
  seal(about: string, text: string): string {
    const typed = this.read(about);
    const sentAs = (typed.text === text && typed.sentAs) || newUuid();
    this.save(about, typed.copy({ text, sentAs }));
    return sentAs;
  }

  /** One without a text and without an attempt is dropped. */
  save(about: string, typed: TypedText): void {
    // Read again each time: another window may have written meanwhile.
    const all = new Map(this.readAll());
    all.delete(about);
    if (typed.text !== '' || typed.lastScore !== null) {
      all.set(about, typed.copy({ updatedAt: this.clock.now() }));
    }
    const kept = newest(all).map(([key, one]) => [key, one.toJson()]);
    this.prefs.writeJson(this.place, Object.fromEntries(kept));
  }

  private readAll(): Typed {
    const stored = Object.entries(this.prefs.readJson(this.place) ?? {});
    return new Map(
      stored.flatMap(([about, value]) =>
        jsonObjectOrNull(value) ? [[about, readTypedText(value)] as const] : [],
      ),
    );
  }
}

/** What is unfinished is nowhere else: it does not make room for what the server has. */
const newest = (all: Typed) =>
  [...all]
    .sort(
      ([, a], [, b]) =>
        Number(a.isUnfinished) - Number(b.isUnfinished) ||
        (a.updatedAt ?? -Infinity) - (b.updatedAt ?? -Infinity),
    )
    .slice(-most);

export const typedTexts = family(
  'typedTexts',
  (ref, kind: keyof typeof handedOnTexts) =>
    new TypedTexts(ref.watch(ownPrefs), ref.watch(clockProvider), handedOnTexts[kind]),
);

/** Whether a learner is writing a text here that nobody has checked. */
export const hasUnfinishedText = (own: Prefs, now: Time): boolean =>
  Object.values(handedOnTexts)
    .flatMap((place) => Object.values(own.readJson(place) ?? {}))
    .map(readTypedText)
    .some(({ isUnfinished, updatedAt }) => isUnfinished && !isGivenUp(updatedAt, now));
