import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Delivery, Outbox } from '../../../core/data/outbox/outbox';
import {
  storedReads,
  type ServerDocument,
  type Sourced,
  type StoredReads,
} from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { SyncMutationKind } from '../../../core/models/sync';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import type { Time } from '../../../core/records/time';
import {
  readAttemptResult,
  readDrawCatalog,
  readDrawSessionStart,
  type DrawAttempt,
  type DrawAttemptSaved,
  type DrawCatalogEntry,
  type DrawSessionStart,
} from './draw-records';

export type DrawCatalogScript = 'hiragana' | 'katakana' | 'kanji';

export const DrawIntent = enumeration('DrawIntent', {
  review: 'review',
  learnNew: 'new',
  custom: 'custom',
});
export type DrawIntent = OneOf<typeof DrawIntent>;

/** A page of the catalogue; only kanji have levels. */
export interface CatalogPage {
  readonly [field: string]: string | undefined;
  readonly script: DrawCatalogScript;
  readonly level?: JlptLevel;
}

export const catalogOf = ({
  script,
  level,
}: CatalogPage): ServerDocument<readonly DrawCatalogEntry[]> => ({
  path: '/api/draw/catalog',
  query: { script, ...(level && { level: JlptLevel.wire[level] }) },
  read: readDrawCatalog,
  isShared: true,
});

const attemptPath = '/api/draw/attempt';

class DrawRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
    private readonly outbox: Outbox,
  ) {}

  serverNow = (): Time => this.api.serverNow();

  fetchDrawCatalog(
    script: DrawCatalogScript,
  ): Promise<Result<Sourced<readonly DrawCatalogEntry[]>>> {
    return this.reads.read(catalogOf({ script }));
  }

  createDrawSession(
    characters: readonly string[],
    intent: DrawIntent,
  ): Promise<Result<DrawSessionStart>> {
    const body = { characters, intent: DrawIntent.wire[intent] };
    return this.api.postJson('/api/draw/session', readDrawSessionStart, body);
  }

  /** The attempt counts once, however often it is sent under the same id. */
  sendDrawAttempt(
    { character, mistakes, totalStrokes, duration }: DrawAttempt,
    clientMutationId: string,
    sessionId: string | null,
  ): Promise<Delivery<DrawAttemptSaved>> {
    const body = {
      ...(sessionId === null ? {} : { sessionId }),
      character,
      mistakes,
      totalStrokes,
      durationMs: Math.trunc(duration),
    };
    const kind: SyncMutationKind = 'draw.attempt';
    return this.outbox.send({ clientMutationId, kind, path: attemptPath, body }, readAttemptResult);
  }
}

export const drawRepositoryProvider = provider(
  'drawRepositoryProvider',
  (ref) =>
    new DrawRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(outboxProvider),
    ),
  { auto: true },
);
