import type { LibraryCache } from '../../../core/data/library-cache';
import type { UiLocale } from '../../../core/models/account';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import type { TakeTurn } from '../../../core/platform/turns';
import { readJsonListOf } from '../../../core/records/json/readers';
import {
  intOrNull,
  isTrue,
  stringOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import type { CardContent } from '../kinds/card-content';
import { readSchedulerConfig, type SchedulerConfig } from '../scheduler/scheduler-config';
import { CardContents, isSame, keptContent, nameOf } from './card-contents';

const contentPath = 'flashcard:content';
const schedulerPath = 'flashcard:scheduler';
const pacePath = 'flashcard:new-per-day';
const reversePath = 'flashcard:reverse';
const stampPath = 'flashcard:stamp';
const unknownPath = 'flashcard:unknown';
const recentPath = 'flashcard:recent';
const namesPath = 'flashcard:names';
/** More than come within a month, but for a few learners. */
export const mostContents = 5000;

/** What cards show and how they return, for a time without a connection. */
export class ReviewContentCache {
  /** The names of the cards that arrived or were wanted in this run, the latest at the end. */
  private readonly latest = new Set<string>();
  /** What was read last: to read thousands anew takes long. */
  private known: { readonly version: string | null; readonly contents: CardContents } | null = null;

  constructor(
    private readonly kept: LibraryCache,
    private readonly ownerId: string,
    private readonly takeTurn: TakeTurn,
  ) {}

  /** From memory, unless they have changed, maybe in another window. */
  async loadCardContentMap(): Promise<CardContents> {
    const version = await this.kept.versionOf(this.ownerId, contentPath);
    if (this.known?.version === version) return this.known.contents;
    const contents = new CardContents(await this.read(contentPath));
    this.known = { version, contents };
    return contents;
  }

  /** Adds to what is there; beyond the limit others make way. False when the device is full. */
  async storeCardContents(
    arrived: readonly CardContent[],
    language: UiLocale | null = null,
  ): Promise<boolean> {
    if (arrived.length === 0) return true;
    return this.takeTurn(contentPath, async () => {
      const known = await this.loadCardContentMap();
      const news = arrived.map((content) => keptContent(content, language));
      const contents = known.with(news);
      this.prefer(news.map(nameOf));
      if (contents === known) return true;
      const kept = this.latestLast(contents).slice(-mostContents);
      const isKept = await this.kept.write(this.ownerId, contentPath, kept);
      this.known = null;
      return isKept;
    });
  }

  /** Those named last are the last to make way. */
  prefer(names: readonly string[]): void {
    for (const name of names) {
      this.latest.delete(name);
      this.latest.add(name);
    }
  }

  /** The cards for which the server had nothing to show. */
  async loadUnknown(): Promise<readonly string[]> {
    return readJsonListOf(await this.read(unknownPath), stringOrNull);
  }

  async noteUnknown(names: readonly string[], until: Time): Promise<void> {
    const known = await this.loadUnknown();
    const news = names.filter((name) => !known.includes(name));
    if (news.length > 0)
      await this.kept.write(this.ownerId, unknownPath, [...known, ...news], until);
  }

  /** Whether the server knows cards by their names, as it said last. */
  async loadKnowsNames(): Promise<boolean> {
    return isTrue(await this.read(namesPath));
  }

  writeKnowsNames = (knowsNames: boolean): Promise<void> => this.write(namesPath, knowsNames);

  /** Whether what this deck shows next was asked for lately. */
  async isRecent(deck: ReviewDeck): Promise<boolean> {
    return isTrue(await this.read(`${recentPath}:${deck}`));
  }

  async noteRecent(deck: ReviewDeck, until: Time): Promise<void> {
    await this.kept.write(this.ownerId, `${recentPath}:${deck}`, true, until);
  }

  async loadSchedulerConfig(): Promise<SchedulerConfig> {
    return readSchedulerConfig(await this.read(schedulerPath));
  }

  writeSchedulerConfig = (config: SchedulerConfig): Promise<void> =>
    this.write(schedulerPath, config);

  /** How many new cards a day the learner has chosen; null when the server has never said. */
  async loadPace(): Promise<number | null> {
    return intOrNull(await this.read(pacePath));
  }

  writePace = (newCards: number): Promise<void> => this.write(pacePath, newCards);

  /** Whether the reverse deck was on when it was last heard of. */
  async loadReverseEnabled(): Promise<boolean> {
    return isTrue(await this.read(reversePath));
  }

  writeReverseEnabled = (isEnabled: boolean): Promise<void> => this.write(reversePath, isEnabled);

  /** How far the cards had come when all that they show was fetched; null when it never was. */
  async loadStamp(): Promise<string | null> {
    return stringOrNull(await this.read(stampPath));
  }

  async writeStamp(stamp: string, until: Time | null): Promise<void> {
    await this.kept.write(this.ownerId, stampPath, stamp, until);
  }

  private latestLast({ json }: CardContents): readonly JsonObject[] {
    const places = new Map(Array.from(this.latest, (name, place) => [name, place]));
    const placeOf = (content: JsonObject) => places.get(nameOf(content)) ?? -1;
    return [...json].sort((one, other) => placeOf(one) - placeOf(other));
  }

  private async read(path: string): Promise<unknown> {
    return (await this.kept.find(this.ownerId, path))?.data;
  }

  private async write(path: string, data: unknown): Promise<void> {
    const isKnown = isSame(await this.read(path), data);
    if (!isKnown) await this.kept.write(this.ownerId, path, data);
  }
}
