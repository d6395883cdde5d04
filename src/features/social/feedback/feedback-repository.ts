/*
 * Turns the feedback calls of the app into requests and their JSON into records. Lists go through
 * the stored reads, while new messages and replies are posted straight to the API. Both posts take
 * a sealed draft, trim its text and send its id along.
 */
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Sealed } from '../../../core/data/draft';
import type { Page } from '../../../core/data/paged-list';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import type { ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { readJsonListOf } from '../../../core/records/json/readers';
import type { FeedbackDraft } from './feedback-draft';
import {
  FeedbackCategory,
  readFeedbackMessage,
  readFeedbackThread,
  type FeedbackThread,
} from './feedback-thread';

export const feedbackPageSize = 10;

/**
 * Shared by the reading of a conversation and the posting of a reply, so both speak of the same
 * address.
 */
export const threadMessagesPath = (threadId: number) => `/api/feedback/${threadId}/messages`;

class FeedbackRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
  ) {}

  async fetchMyFeedback(page: number): Promise<Result<Page<FeedbackThread>>> {
    const query = { page, pageSize: feedbackPageSize };
    const read = (data: unknown) => readJsonListOf(data, readFeedbackThread);
    const answer = await this.reads.read({ path: '/api/feedback/mine', query, read }, true);
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    // An answer can be Ok and still carry a failure beside its value. It is handed on as stale, so
    // that the items are not lost with it.
    return Ok({ items: value, stale: failure });
  }

  /** Begins a conversation with the team. */
  submitFeedback(
    { written: { category, text, anonymous }, id }: Sealed<FeedbackDraft>,
    clientContext: Readonly<Record<string, string>>,
  ): Promise<Result<FeedbackThread | null>> {
    // A draft without a category goes out as general, and uiUx as ui_ux. The mutation id must stay
    // the same when a message is sent again after a lost answer: by it the message arrives once.
    return this.api.postJson('/api/feedback', readFeedbackThread, {
      category: FeedbackCategory.wire[category ?? 'general'],
      message: text.trim(),
      anonymous,
      clientContext,
      clientMutationId: id,
    });
  }

  postThreadReply(threadId: number, { written, id }: Sealed<Pick<FeedbackDraft, 'text'>>) {
    const body = { body: written.text.trim(), clientMutationId: id };
    return this.api.postJson(threadMessagesPath(threadId), readFeedbackMessage, body);
  }
}

export const feedbackRepositoryProvider = provider(
  'feedbackRepositoryProvider',
  (ref) => new FeedbackRepository(ref.watch(apiClientProvider), ref.watch(storedReads)),
);
