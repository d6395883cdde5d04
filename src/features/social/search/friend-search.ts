import { provider } from '../../../core/account/provider';
import { ApiFailure } from '../../../core/network/failure';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { flag, initial, list, map, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, RecordController } from '../../../core/state/notifier';
import { PersonSearchHit, PersonStanding } from '../person';
import { socialRepositoryProvider } from '../social-repository';
import { sendFriendRequest } from './befriending';

/** So long nothing is typed before the search begins (ms). */
const pause = 400;
const shortestQuery = 2;
const longestQuery = 100;

class FriendSearchState extends record('SearchState', {
  /** As it was typed. */
  query: initial(text, ''),
  results: initial(list(PersonSearchHit), []),
  /** What the answers to requests have told since, by the ids of the people. */
  learned: initial(map(text, PersonStanding), new Map()),
  failure: optional(ApiFailure),
  searching: initial(flag, false),
  /** Whether a search has been answered since the text was last too short. */
  ran: initial(flag, false),
}) {
  get trimmed(): string {
    return this.query.trim();
  }

  get isSearchable(): boolean {
    return this.trimmed.length >= shortestQuery;
  }

  /** The server knows best who has become a friend meanwhile. */
  effectiveStanding({ person, standing }: PersonSearchHit): PersonStanding {
    return standing === 'friend' ? standing : (this.learned.get(person.id) ?? standing);
  }
}

class FriendSearchController extends RecordController<FriendSearchState> {
  private waiting!: Delayed;
  private searches = 0;

  build(): FriendSearchState {
    this.waiting = delayed(this.ref, pause, { whenLeft: 'drop' });
    return new FriendSearchState();
  }

  type(typed: string): void {
    this.waiting.cancel();
    const query = typed.slice(0, longestQuery);
    const next = this.state.copy({ query, failure: null, searching: true });
    if (next.isSearchable) {
      this.state = next;
      this.waiting.schedule(() => this.search());
    } else {
      this.searches++; // an answer on its way has no question any more
      this.state = new FriendSearchState({ query, learned: next.learned });
    }
  }

  /** At once, for those who do not wait. */
  async submit(): Promise<void> {
    this.waiting.cancel();
    if (this.state.isSearchable) await this.search();
  }

  async requestFriendship({ person }: PersonSearchHit): Promise<void> {
    const { ref } = this;
    const answer = await sendFriendRequest(ref, person);
    if (!answer || !ref.alive) return;
    if (answer.is === 'Ok') this.learn(person.id, answer.value === 'sent' ? 'pending' : 'friend');
    else if (answer.failure.is === 'conflict') this.learn(person.id, 'pending');
  }

  private learn(id: string, standing: PersonStanding): void {
    this.change({ learned: new Map(this.state.learned).set(id, standing) });
  }

  private async search(): Promise<void> {
    const { ref } = this;
    const search = ++this.searches;
    this.change({ searching: true });
    const answer = await ref.read(socialRepositoryProvider).searchPeople(this.state.trimmed);
    if (!ref.alive || search !== this.searches) return;
    const found =
      answer.is === 'Ok'
        ? { results: answer.value, failure: null }
        : { results: [], failure: answer.failure }; // those before answer another question
    this.change({ ...found, searching: false, ran: true });
  }
}

export const friendSearchProvider = provider(
  'friendSearchProvider',
  controller(() => new FriendSearchController()),
  { auto: true },
);
