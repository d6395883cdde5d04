import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import type { ApiClient } from '../../core/network/client';
import { fieldsReader, readJsonListOf } from '../../core/records/json/readers';
import { isTrue, mapOrEmpty } from '../../core/records/json/values';
import { readPersonSearchHit } from './person';

export type SendOutcome = 'sent' | 'autoAccepted';

/** Whom learners find, and ask to be their friends: that is only known with a connection. */
class SocialRepository {
  constructor(private readonly api: ApiClient) {}

  /** With a leading "@", only the usernames count. */
  searchPeople = (query: string) =>
    this.api.getFresh('/api/friends/search', readSearchHits, { q: query });

  postFriendRequest = (receiverId: string) =>
    this.api.postJson('/api/friends/request', readSendOutcome, { receiverId });
}

const readSearchHits = (data: unknown) => readJsonListOf(data, readPersonSearchHit);

/** Whoever had asked the learner before is a friend at once. */
export interface SendReply {
  readonly autoAccepted: boolean;
}

const replyFields = fieldsReader<SendReply>({ autoAccepted: isTrue });
const readSendOutcome = (data: unknown): SendOutcome =>
  replyFields(mapOrEmpty(data)).autoAccepted ? 'autoAccepted' : 'sent';

export const socialRepositoryProvider = provider(
  'socialRepositoryProvider',
  (ref) => new SocialRepository(ref.watch(apiClientProvider)),
);
