import { expect, test } from 'vitest';

import { ClassMemberRole, LeaderboardMetric } from './juku';
import { NodeKind } from './learn';
import { mascotFamilyOf, MascotState } from './mascot';
import { MatchCancelReason } from './play';
import { ReadingGenre } from './reading';
import { toggleableNotificationKinds, alwaysOnNotificationKinds } from './social';
import { DrawDueState, DrawIntent } from './writing';

test.each([
  [NodeKind, 'test_out', 'testOut'],
  [NodeKind, 'testOut', 'unknown'],
  [ClassMemberRole, 'CO_TEACHER', 'coTeacher'],
  [ClassMemberRole, 'co_teacher', 'unknown'],
  [LeaderboardMetric, 'weekly_xp', 'weeklyXp'],
  [MatchCancelReason, 'stale_lobby', 'staleLobby'],
  [MatchCancelReason, undefined, 'unknown'],
  [ReadingGenre, 'daily-life', 'dailyLife'],
  [ReadingGenre, 'daily_life', 'unknown'],
  [DrawIntent, 'new', 'learnNew'],
  [DrawDueState, 'new', 'isNew'],
])('%#: what travels as %s', (type, wire, member) => {
  expect(type.fromWire(wire)).toBe(member);
});

test('every mascot state is known by its family and name', () => {
  expect(MascotState.fromWire('greet.welcomeFirstTime')).toBe('greetWelcomeFirstTime');
  expect(MascotState.members.map(mascotFamilyOf)).not.toContain(undefined);
  expect(mascotFamilyOf('vsMatchFound')).toBe('vs');
});

test('some notifications have a switch, some a setting only, and the system is always heard', () => {
  expect(toggleableNotificationKinds).not.toContain('matchResult');
  expect(toggleableNotificationKinds).toHaveLength(7);
  expect(alwaysOnNotificationKinds).toEqual(['system']);
});
