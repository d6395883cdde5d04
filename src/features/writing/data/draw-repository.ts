import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Delivery, Outbox } from '../../../core/data/outbox/outbox';
import { outboxProvider } from '../../../core/data/sync/providers';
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

const attemptPath = '/api/draw/attempt';

export class DrawRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly outbox: Outbox,
  ) {}

  serverNow = (): Time => this.api.serverNow();

  fetchDrawCatalog(script: DrawCatalogScript): Promise<Result<readonly DrawCatalogEntry[]>> {
    return this.api.getCached('/api/draw/catalog', readDrawCatalog, { script });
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
  (ref) => new DrawRepository(ref.watch(apiClientProvider), ref.watch(outboxProvider)),
  { auto: true },
);
