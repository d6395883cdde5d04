import type { ReviewDeck } from '../../../core/models/card-kinds';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { ApiClient } from '../../../core/network/client';
import type { Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import { type CardContent, readCardContent } from '../kinds/card-content';
import { readGrammarCard } from '../kinds/grammar-card';
import { readSchedulerConfig, type SchedulerConfig } from '../scheduler/scheduler-config';
import type { ReviewLaunchRequest } from '../types';

/** What the server knows about cards to study: how they look, and how they return. */
export interface FlashcardQueue {
  readonly cards: readonly CardContent[];
  readonly schedulerConfig: SchedulerConfig;
  /** Whether the server sends the cards that are named. Others overlook the names, and send what comes next. */
  readonly knowsNames: boolean;
}

/** Whether an answer from a minute ago will do. */
export type Freshness = 'getCached' | 'getFresh';

export const fetchFlashcardQueue = (
  api: ApiClient,
  deck: ReviewDeck,
  get: Freshness = 'getCached',
): Promise<Result<FlashcardQueue>> =>
  api[get]('/api/flashcard/queue', readFlashcardQueue, { deck, limit: 200 });

/** What these cards show. */
export const fetchNamedCards = (
  api: ApiClient,
  names: readonly string[],
  isWanted: () => boolean,
): Promise<Result<FlashcardQueue>> =>
  api.getWithMeta(
    '/api/flashcard/queue',
    readFlashcardQueue,
    { deck: 'all', limit: names.length, cards: names.join() },
    { isWanted },
  );

export const fetchGrammarQueue = (
  api: ApiClient,
  get: Freshness = 'getCached',
): Promise<Result<readonly CardContent[]>> =>
  api[get](
    '/api/grammar/queue',
    (data) => readJsonListOf(mapOrEmpty(data).cards, readGrammarCard),
    { limit: 50 },
  );

/** How many cards a cram session has. */
export const cramLimit = 50;

export const startCramRequest = (
  api: ApiClient,
  { scope, deck, level }: ReviewLaunchRequest,
): Promise<Result<FlashcardQueue>> =>
  api.postJson('/api/flashcard/cram/start', readFlashcardQueue, {
    scope,
    deck,
    limit: cramLimit,
    ...(level === null ? {} : { level: JlptLevel.wire[level] }),
  });

function readFlashcardQueue(data: unknown): FlashcardQueue {
  const { cards, schedulerConfig, knowsNames } = mapOrEmpty(data);
  return {
    cards: readJsonListOf(cards, readCardContent),
    schedulerConfig: readSchedulerConfig(schedulerConfig),
    knowsNames: isTrue(knowsNames),
  };
}
