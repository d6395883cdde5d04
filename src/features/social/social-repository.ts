import { apiClientProvider } from '../../core/account/api';
import { provider } from '../../core/account/provider';
import { ignoreData, type ApiClient } from '../../core/network/client';
import { readJsonListOf } from '../../core/records/json/readers';
import { isTrue, mapOrEmpty } from '../../core/records/json/values';
import { readPersonSearchHit } from './person';

export type SendOutcome = 'sent' | 'autoAccepted';

const friendPath = (userId: string) => `/api/friends/${encodeURIComponent(userId)}`;
const requestPath = (id: number) => `/api/friends/request/${id}`;

export const blocksPath = '/api/users/blocks';

/** All that learners ask of each other. What they read of it: `friends/friend-lists.ts`. */
export class SocialRepository {
  constructor(private readonly api: ApiClient) {}

  /** With a leading "@", only the usernames count. */
  searchPeople = (query: string) =>
    this.api.getFresh('/api/friends/search', readSearchHits, { q: query });

  postFriendRequest = (receiverId: string) =>
    this.api.postJson('/api/friends/request', readSendOutcome, { receiverId });

  acceptRequest = (id: number) => this.api.postJson(`${requestPath(id)}/accept`, ignoreData, {});

  /** Also puts away one that has expired. */
  rejectRequest = (id: number) => this.api.postJson(`${requestPath(id)}/reject`, ignoreData, {});

  withdrawRequest = (id: number) => this.api.deleteJson(requestPath(id), ignoreData);

  removeFriend = (userId: string) => this.api.deleteJson(friendPath(userId), ignoreData);

  /** Their friendship and all requests between them end with it. */
  postBlock = (userId: string) => this.api.postJson(blocksPath, ignoreData, { userId });

  unblockUser = (userId: string) =>
    this.api.deleteJson(`${blocksPath}/${encodeURIComponent(userId)}`, ignoreData);
}

const readSearchHits = (data: unknown) => readJsonListOf(data, readPersonSearchHit);

/** Whoever had asked the learner before is a friend at once. */
const readSendOutcome = (data: unknown): SendOutcome =>
  isTrue(mapOrEmpty(data).autoAccepted) ? 'autoAccepted' : 'sent';

export const socialRepositoryProvider = provider(
  'socialRepositoryProvider',
  (ref) => new SocialRepository(ref.watch(apiClientProvider)),
);
