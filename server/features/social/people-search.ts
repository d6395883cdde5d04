import type { Person, PersonSearchHit } from '../../../src/features/social/person';
import { areApart, areFriends, requestBetween } from '../../shared/acquaintances';
import type { Told } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';

const shortestQuery = 2;
const mostFound = 50;

/** A learner as others see them in a list. */
export const personOf = ({ id, displayName, username }: Learner): Told<Person> => ({
  id,
  displayName,
  username,
});

export type Hit = Told<PersonSearchHit, keyof Person | 'isFriend' | 'hasPendingRequest'>;

/** By name or username; after an "@" only by username. Whoever begins with the text comes first. */
export function findPeople(world: World, searcher: Learner, query: string): readonly Hit[] {
  const text = folded(query.trim());
  if (text.length < shortestQuery) return [];
  const isUsername = text.startsWith('@');
  const wanted = isUsername ? text.slice(1) : text;
  const namesOf = ({ displayName, username }: Learner) =>
    (isUsername ? [username] : [displayName, username]).map((name) => folded(name ?? ''));
  const begins = (person: Learner) => namesOf(person).some((name) => name.startsWith(wanted));
  return world.state.learners
    .filter(
      (person) => person !== searcher && !person.block && person.settings.searchable !== false,
    )
    .filter((person) => namesOf(person).some((name) => name.includes(wanted)))
    .filter((person) => !areApart(world, searcher, person))
    .toSorted((a, b) => Number(begins(b)) - Number(begins(a)))
    .slice(0, mostFound)
    .map((person): Hit => ({
      ...personOf(person),
      isFriend: areFriends(world, searcher, person),
      // A request of theirs leaves the way open: who asks back is a friend at once.
      hasPendingRequest: requestBetween(world, searcher, person) !== undefined,
    }));
}

const folded = (text: string) => text.normalize('NFKC').toLowerCase();
