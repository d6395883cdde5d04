import type { LibraryCache } from '../../../core/data/library-cache';
import { cardEntityKey } from '../../../core/data/stores/card-identity';
import type { TakeTurn } from '../../../core/platform/turns';
import { readJsonListOf } from '../../../core/records/json/readers';
import { intOrNull, isTrue, stringOrNull } from '../../../core/records/json/values';
import { type CardContent, cardContentJson, readCardContent } from '../kinds/card-content';
import { readSchedulerConfig, type SchedulerConfig } from '../scheduler/scheduler-config';

const contentPath = 'flashcard:content';
const schedulerPath = 'flashcard:scheduler';
const pacePath = 'flashcard:new-per-day';
const reversePath = 'flashcard:reverse';
const missingPath = 'flashcard:missing';
/** Room for all decks of a month. */
const most = 5000;

export type CardContents = ReadonlyMap<string, CardContent>;

/** What cards show and how they return, for a time without a connection. */
export class ReviewContentCache {
  /** The names of the cards that have arrived in this run, also of those that were there already. */
  private readonly latest = new Set<string>();

  constructor(
    private readonly kept: LibraryCache,
    private readonly ownerId: string,
    private readonly takeTurn: TakeTurn,
  ) {}

  hasContents = async (): Promise<boolean> => (await this.read(contentPath)) !== undefined;

  /** By the names of the cards, those that arrived last at the end. */
  async loadCardContentMap(): Promise<CardContents> {
    const contents = readJsonListOf(await this.read(contentPath), readCardContent);
    return new Map(contents.map((content) => [cardEntityKey(content), content]));
  }

  /** Adds to what is there; beyond the limit, those go that have arrived longest ago. */
  async storeCardContents(arrived: readonly CardContent[]): Promise<void> {
    if (arrived.length === 0) return;
    await this.takeTurn(contentPath, async () => {
      const contents = await this.loadCardContentMap();
      const news = new Map(arrived.map((content) => [cardEntityKey(content), content]));
      for (const name of news.keys()) {
        this.latest.delete(name);
        this.latest.add(name);
      }
      if (areKept(contents, news)) return;
      const kept = this.latestLast(new Map([...contents, ...news])).slice(-most);
      await this.kept.write(this.ownerId, contentPath, kept.map(cardContentJson));
    });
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

  /** The cards that had nothing to show when all were fetched; null when they never were. */
  async loadMissing(): Promise<readonly string[] | null> {
    const names = await this.read(missingPath);
    return names === undefined ? null : readJsonListOf(names, stringOrNull);
  }

  writeMissing = (names: readonly string[]): Promise<void> => this.write(missingPath, names);

  private latestLast(contents: CardContents): readonly CardContent[] {
    const places = new Map(Array.from(this.latest, (name, place) => [name, place]));
    const placeOf = (name: string) => places.get(name) ?? -1;
    return [...contents].sort(([a], [b]) => placeOf(a) - placeOf(b)).map(([, content]) => content);
  }

  private async read(path: string): Promise<unknown> {
    return (await this.kept.find(this.ownerId, path))?.data;
  }

  private async write(path: string, data: unknown): Promise<void> {
    const isKnown = isSame(await this.read(path), data);
    if (!isKnown) await this.kept.write(this.ownerId, path, data);
  }
}

const areKept = (contents: CardContents, arrived: CardContents): boolean =>
  Array.from(arrived).every(([name, content]) => {
    const known = contents.get(name);
    return known && isSame(cardContentJson(known), cardContentJson(content));
  });

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
