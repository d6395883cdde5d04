import { isoText } from '../../src/core/records/time';
import { askFriendship, befriend } from '../shared/acquaintances';
import { newLearner } from '../shared/learners';
import type { Learner, World } from '../shared/world';
import { Study } from '../study/study';
import { studyBefore } from './past-study';

const day = 24 * 60 * 60_000;

interface SeededPerson {
  readonly name: string;
  readonly username: string;
  readonly level?: 'N5' | 'N4' | 'N3';
  /** So many days ago. */
  readonly joined: number;
  /** They have studied so many cards of each kind. */
  readonly studied?: number;
  /** What they are to the learner who is there from the start, and since how many days. */
  readonly tie?: readonly ['friend' | 'hasAsked' | 'isAsked', daysAgo: number];
}

const people: readonly SeededPerson[] = [
  {
    name: 'Sari Anggraini',
    username: 'sari_belajar',
    level: 'N4',
    joined: 650,
    studied: 40,
    tie: ['friend', 290],
  },
  {
    name: 'Kenji Watanabe',
    username: 'kenji.w',
    level: 'N3',
    joined: 400,
    studied: 25,
    tie: ['friend', 188],
  },
  {
    name: 'Made Wirawan',
    username: 'made_w',
    level: 'N5',
    joined: 210,
    studied: 12,
    tie: ['friend', 143],
  },
  {
    name: 'Tiara Lestari',
    username: 'tiara',
    level: 'N5',
    joined: 60,
    studied: 5,
    tie: ['friend', 23],
  },
  { name: 'Bagas Pratama', username: 'bagas', joined: 30, tie: ['hasAsked', 6.6] },
  { name: 'Nadia Putri', username: 'nadiaputri', level: 'N5', joined: 90, tie: ['hasAsked', 0.5] },
  { name: 'Farhan Hakim', username: 'farhan_h', level: 'N4', joined: 120, tie: ['isAsked', 4.5] },
  { name: 'Permata Sari', username: 'permata.n4', level: 'N4', joined: 300 },
  { name: 'Rosarina H.', username: 'rosarina', level: 'N5', joined: 15 },
];

/** Gives a learner people to know. They sign in with the learner's password. */
export function settlePeople(world: World, learner: Learner, now: number): void {
  for (const { name, username, level, joined, studied, tie } of people) {
    const person = newLearner({
      email: `${username}@velunkora.test`,
      displayName: name,
      username,
      passwordHash: learner.passwordHash,
      emailVerified: true,
      createdAt: isoText(now - joined * day),
      settings: { ...learner.settings, level },
    });
    world.state.learners.push(person);
    if (studied) studyBefore(new Study(world, person), now, studied);
    const [what, daysAgo = 0] = tie ?? [];
    const since = now - daysAgo * day;
    if (what === 'friend') befriend(world, learner, person, since);
    if (what === 'hasAsked') askFriendship(world, person, learner, since);
    if (what === 'isAsked') askFriendship(world, learner, person, since);
  }
}
