import { accountIdOf } from '../../../core/account/account';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { prefsProvider, type Prefs } from '../../../core/platform/prefs';
import { lenientReader, or } from '../../../core/records/json/readers';
import {
  dateOrNull,
  jsonObjectOrNull,
  readOptionalDouble,
  textOrNull,
} from '../../../core/records/json/values';
import { initial, optional, real, text, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { isoText } from '../../../core/records/time';
import { newUuid } from '../../../core/records/uuid';
import type { TranslationSourceLang } from './translation';

/** What a learner has written, and how the last attempt at the same text went. */
export class TranslationDraft extends record('TranslationDraft', {
  text: initial(text, ''),
  updatedAt: optional(time),
  lastScore: optional(real),
  lastText: optional(text),
  /** The id under which exactly this text has left, as long as no reply has come. */
  sentAs: optional(text),
}) {}

const draftOf = lenientReader(TranslationDraft, {
  text: or(textOrNull, ''),
  updatedAt: dateOrNull,
  lastScore: readOptionalDouble,
  lastText: textOrNull,
  sentAs: textOrNull,
});

type Drafts = ReadonlyMap<string, TranslationDraft>;

const storageKey = 'velunkora_translate_drafts';
const ownerKey = 'owner';
const mostDrafts = 40;

/** Keeps drafts on the device, those written last. A guest's go to whoever signs in next. */
export class TranslationDraftStore {
  constructor(
    private readonly prefs: Prefs,
    private readonly clock: Clock,
    private readonly ownerId: string | null,
  ) {}

  readDraft(passageId: string, lang: TranslationSourceLang): TranslationDraft {
    return this.readDrafts().get(draftKeyFor(passageId, lang)) ?? new TranslationDraft();
  }

  /** Keeps how the last attempt went. */
  saveText(passageId: string, lang: TranslationSourceLang, written: string): void {
    this.save(
      passageId,
      lang,
      this.readDraft(passageId, lang).copy({ text: written, sentAs: null }),
    );
  }

  /** Gives the id for the way to the server: the same for the same text, which then counts once. */
  seal(passageId: string, lang: TranslationSourceLang, written: string): string {
    const draft = this.readDraft(passageId, lang);
    const sentAs = (draft.text === written && draft.sentAs) || newUuid();
    this.save(passageId, lang, draft.copy({ text: written, sentAs }));
    return sentAs;
  }

  /** One without a text and without an attempt is dropped. */
  save(passageId: string, lang: TranslationSourceLang, draft: TranslationDraft): void {
    // Read again each time: another window may have written meanwhile.
    const drafts = new Map(this.readDrafts());
    const key = draftKeyFor(passageId, lang);
    drafts.delete(key);
    if (draft.text !== '' || draft.lastScore !== null) {
      drafts.set(key, draft.copy({ updatedAt: this.clock.now() }));
    }
    this.writeDrafts(drafts);
  }

  private readDrafts(): Drafts {
    const stored = this.prefs.readJson(storageKey) ?? {};
    const owner = stored[ownerKey];
    if (typeof owner === 'string' && owner !== this.ownerId) return new Map();
    return new Map(
      Object.entries(stored).flatMap(([key, value]) =>
        jsonObjectOrNull(value) ? [[key, draftOf(value)] as const] : [],
      ),
    );
  }

  private writeDrafts(drafts: Drafts): void {
    const stored = Object.fromEntries(
      newestDrafts(drafts).map(([key, draft]) => [key, jsonOf(draft)]),
    );
    this.prefs.writeJson(storageKey, {
      ...stored,
      ...(this.ownerId !== null && { [ownerKey]: this.ownerId }),
    });
  }
}

const newestDrafts = (drafts: Drafts) =>
  [...drafts]
    .sort(([, a], [, b]) => (a.updatedAt ?? -Infinity) - (b.updatedAt ?? -Infinity))
    .slice(-mostDrafts);

const draftKeyFor = (passageId: string, lang: TranslationSourceLang) => `${passageId}:${lang}`;

const jsonOf = ({ text: written, updatedAt, lastScore, lastText, sentAs }: TranslationDraft) => ({
  text: written,
  ...(updatedAt !== null && { updatedAt: isoText(updatedAt) }),
  ...(lastScore !== null && { lastScore }),
  ...(lastText !== null && { lastText }),
  ...(sentAs !== null && { sentAs }),
});

export const translateDraftStoreProvider = provider(
  'translateDraftStoreProvider',
  (ref) =>
    new TranslationDraftStore(
      ref.watch(prefsProvider),
      ref.watch(clockProvider),
      ref.watch(sessionProvider, accountIdOf),
    ),
);
