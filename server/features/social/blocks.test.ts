import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { newLearner, teacher } from '../../shared/learners';
import type { Json } from '../../shared/reply';
import { TestClient } from '../../shared/test-client';
import type { Learner } from '../../shared/world';
import { Progress } from '../../study/progress';
import { careerOf } from '../../versus/career';
import { allClasses, enroll } from '../juku/classroom';

const client = new TestClient();
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const ask = <T = Json>(who: Learner | string, path: string, body?: object) =>
  client.become(who).ask<T>(path, body);

function settle(displayName: string): Learner {
  const username = displayName.toLowerCase();
  const person = newLearner({ email: `${username}@velunkora.test`, displayName, username });
  client.world.state.learners.push(person);
  new Progress(client.world, person).report({ xpEarned: 10 });
  return person;
}

/** Everything that two learners can do with each other. Gives where each of them then sees the other. */
async function spendTime(wulan: Learner, yohan: Learner): Promise<readonly string[]> {
  await ask(wulan, '/api/friends/request', { receiverId: yohan.id });
  await ask(yohan, '/api/friends/request', { receiverId: wulan.id });

  const players = [wulan, yohan].map(({ id, displayName }) => ({ userId: id, displayName }));
  for (const one of [wulan, yohan]) {
    const career = careerOf(client.world, one);
    Object.assign(career, { rankedPlayed: 7, matches: [{ matchId: 'm', players }] });
  }
  const duel = await ask(wulan, '/api/versus/challenge', { mode: 'SPEED_QUIZ', jlptLevel: 'N5' });
  await ask(yohan, `/api/versus/challenge/${String(duel.id)}/accept`, {});
  for (const one of [yohan, wulan]) {
    await ask(one, `/api/versus/challenge/${String(duel.id)}/submit`, { answers: [] });
  }

  const [cup] = await ask<Json[]>(wulan, '/api/versus/tournaments?status=registration');
  for (const one of [wulan, yohan]) {
    await ask(one, `/api/versus/tournament/${String(cup?.id)}/register`, {});
  }

  await ask(teacher.email, '/api/juku/overview');
  const [classroom] = allClasses(client.world);
  const inClass = `/api/classroom/${classroom?.id}`;
  const task = `${inClass}/assignments/${classroom?.tasks[0]?.id}`;
  for (const one of [wulan, yohan, wulan]) {
    if (classroom?.members.every(({ userId }) => userId !== one.id)) enroll(classroom, one);
    await ask(one, `${task}/comments`, { body: 'Sampai kapan?' });
  }
  vi.setSystemTime(Date.now() + 60 * 60_000); // the tournament is over
  return [
    '/api/friends',
    '/api/notifications',
    '/api/play/dashboard',
    '/api/versus/leaderboard/mmr',
    '/api/versus/history',
    '/api/versus/challenges',
    `/api/versus/tournament/${String(cup?.id)}`,
    inClass,
    `${inClass}/leaderboard`,
    task,
  ];
}

test('whom a reader must not see keeps their place above them, without a name', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  Object.assign(careerOf(client.world, wulan), { rankedPlayed: 7, mmr: 1400 });
  Object.assign(careerOf(client.world, yohan), { rankedPlayed: 7, mmr: 1300 });
  await ask(wulan, '/api/users/blocks', { userId: yohan.id });
  const { entries } = await ask(yohan, '/api/versus/leaderboard/mmr');
  expect(entries).toMatchObject([
    { displayName: 'Another player', username: null, rank: 1 },
    { displayName: 'Yohan', rank: 2 },
  ]);
});

test('who has blocked somebody meets them nowhere, nor is met; others see both', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  const places = await spendTime(wulan, yohan);
  const placesWith = async (reader: Learner | string, { displayName }: Learner) => {
    const seen = [];
    for (const place of places) {
      const answer = JSON.stringify(await ask(reader, place));
      if (answer?.includes(displayName)) seen.push(place);
    }
    return seen;
  };
  expect(await placesWith(wulan, yohan)).toEqual(places);
  expect(await placesWith(yohan, wulan)).toEqual(places);

  await ask(wulan, '/api/users/blocks', { userId: yohan.id });
  expect(await placesWith(wulan, yohan)).toEqual([]);
  expect(await placesWith(yohan, wulan)).toEqual([]);
  // What they have played stays theirs.
  const played = places.filter((place) =>
    /dashboard|mmr|history|challenges|tournament/.test(place),
  );
  for (const one of [wulan, yohan]) {
    expect(await placesWith(one, { ...yohan, displayName: 'Another player' })).toEqual(played);
  }
  const inClass = places.slice(-3);
  for (const one of [wulan, yohan]) {
    expect(await placesWith(teacher.email, one)).toEqual(expect.arrayContaining(inClass));
  }

  const openTo = (reader: Learner) =>
    ask<Json[]>(reader, '/api/versus/tournaments?status=registration');
  const [first] = await openTo(wulan);
  await ask(wulan, `/api/versus/tournament/${String(first?.id)}/register`, {});
  const others = await openTo(yohan);
  expect(others.map(({ id }) => id)).not.toContain(first?.id);
  expect(others.map(({ jlptLevel }) => jlptLevel)).toContain(first?.jlptLevel);
  const link = `/api/versus/tournament/${String(first?.id)}`;
  expect(await client.become(yohan).send(`${link}/register`, {})).toMatchObject({ status: 409 });
  expect(await ask(yohan, link)).toMatchObject({ status: 'active', isRegistered: false });

  await ask(wulan, `DELETE /api/users/blocks/${yohan.id}`);
  expect(await placesWith(wulan, yohan)).toEqual(places.slice(1)); // friends no more
});

test('who shuts out somebody that they have met without a name does not read it afterwards', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  await ask(wulan, '/api/users/blocks', { userId: yohan.id });
  await ask(yohan, '/api/users/blocks', { userId: wulan.id });
  expect(await ask(wulan, '/api/users/blocks')).toMatchObject([{ displayName: 'Yohan' }]);
  expect(await ask(yohan, '/api/users/blocks')).toMatchObject([
    { displayName: 'Another player', username: null },
  ]);
});

test('a report names whom its writer may know, and the team reads whom it is about', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  await ask(wulan, '/api/users/blocks', { userId: yohan.id });
  const report = async (by: Learner, { id: reportedUserId }: Learner) => {
    const about = { category: 'user_report', reportReason: 'spam', reportedUserId };
    return (await ask(by, '/api/feedback', about)).reportedUserName;
  };
  expect(await report(yohan, wulan)).toBe('Another player');
  expect(await report(wulan, yohan)).toBe('Yohan');
  const desk = await (await client.server.request('/feedback')).text();
  expect(desk).toMatch(/Yohan<\/h2>[^/]*Wulan/);

  await ask(yohan, 'DELETE /api/user/account');
  const [sent] = await ask<Json[]>(wulan, '/api/feedback/mine');
  expect(sent?.reportedUserName).toBe('Deleted account');
});

test('who is gone with their account can still be blocked and reported where they are shown', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  await ask(yohan, 'DELETE /api/user/account');
  const blocked = await client.become(wulan).send('/api/users/blocks', { userId: yohan.id });
  expect(blocked).toMatchObject({ status: 200 });
  const about = { category: 'user_report', reportReason: 'spam', reportedUserId: yohan.id };
  expect(await ask(wulan, '/api/feedback', about)).toMatchObject({
    reportedUserName: 'Deleted account',
  });
});

test('nobody counts among the blocked who has deleted their account', async () => {
  const [wulan, yohan] = [settle('Wulan'), settle('Yohan')];
  await ask(wulan, '/api/users/blocks', { userId: yohan.id });
  expect(await ask(wulan, '/api/settings/bootstrap')).toMatchObject({ blockedCount: 1 });
  await ask(yohan, 'DELETE /api/user/account');
  expect(await ask(wulan, '/api/settings/bootstrap')).toMatchObject({ blockedCount: 0 });
});
