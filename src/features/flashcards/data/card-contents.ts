import { cardEntityKey } from '../../../core/data/stores/card-identity';
import type { UiLocale } from '../../../core/models/account';
import type { CardIdentity } from '../../../core/models/card-kinds';
import { readJsonListOf } from '../../../core/records/json/readers';
import { jsonObjectOrNull, stringOrNull, type JsonObject } from '../../../core/records/json/values';
import { type CardContent, cardContentJson, readCardContent } from '../kinds/card-content';

/** What cards show, as it is kept. There are thousands, so that each is only read when somebody asks for it. */
export class CardContents {
  private readonly byName: ReadonlyMap<string, JsonObject>;

  constructor(stored: unknown) {
    const all = readJsonListOf(stored, jsonObjectOrNull);
    this.byName = new Map(all.map((one) => [nameOf(one), one]));
  }

  /** Those that arrived last stand at the end. */
  keys = (): readonly string[] => Array.from(this.byName.keys());

  values = (): readonly CardContent[] => readJsonListOf(this.json, readCardContent);

  get = (name: string): CardContent | undefined =>
    readCardContent(this.byName.get(name)) ?? undefined;

  /** Whether this card is here in this language. */
  isIn = (language: UiLocale, name: string): boolean =>
    this.byName.get(name)?.language === language;

  get json(): readonly JsonObject[] {
    return Array.from(this.byName.values());
  }

  /** Itself when it has them all. */
  with(arrived: readonly JsonObject[]): CardContents {
    const isKept = (one: JsonObject) => isSame(this.byName.get(nameOf(one)), one);
    return arrived.every(isKept) ? this : new CardContents([...this.json, ...arrived]);
  }
}

export const keptContent = (content: CardContent, language: UiLocale | null): JsonObject => ({
  name: cardEntityKey(content),
  language,
  ...cardContentJson(content),
});

/** What earlier versions have kept has no name of its own. */
export const nameOf = (json: JsonObject): string =>
  stringOrNull(json.name) ?? cardEntityKey({ ...json, kind: json.cardType } as CardIdentity);

export const isSame = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one) === JSON.stringify(other);
