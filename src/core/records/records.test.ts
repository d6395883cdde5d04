import { describe, expect, test } from 'vitest';

import { Account, AccountBlock, LinkedProvider, Session } from '../account/account';
import { SyncStatus } from '../data/sync/sync-status';
import { JlptLevel } from '../models/jlpt-level';
import { CustomPalette } from '../models/palettes';
import { ApiFailure, ThrottleCode } from '../network/failure';
import { CameraFrame } from '../platform/camera-frame';
import { HomeWidgetSnapshot } from '../platform/home-widget';
import { PracticeItemResult, practiceSession } from '../practice/practice-session';
import { beginPracticeSubmit, runningPracticeSession } from '../practice/session-steps';
import { defaultClientConfig } from '../system/client-config';
import { deepEquals } from './equality';
import { lenientReader, needed } from './json/readers';
import { stringOrNull } from './json/values';
import { comparedBy, int, optional, realText, same, text } from './kinds';
import { record } from './record';
import { durationText, isoText, parseTime, timeText } from './time';

const noon = Date.UTC(2024, 4, 1, 12);
const account = new Account({
  id: 'a1',
  email: '',
  displayName: 'Sari',
  createdAt: noon,
  emailVerified: true,
  hasPassword: false,
  linkedAccounts: [new LinkedProvider({ provider: 'google' })],
  settings: new Map([['volume', 1]]),
  completedTours: new Map(),
});
const palette = new CustomPalette({ baseHue: 10, accentHue: 20, sparkHue: 30, intensity: 1 });
const widget = new HomeWidgetSnapshot({
  dueCount: 1,
  newCount: 2,
  streak: 3,
  goalDone: 4,
  goalTarget: 5,
  updatedAt: noon,
  validUntil: noon,
});
const frame = new CameraFrame({
  bytes: new Uint8Array(1),
  format: 'nv21',
  width: 1,
  height: 1,
  rotation: 0,
});
class Search extends record('Search', {
  typed: comparedBy(text, (typed) => typed.trim().toLowerCase()),
}) {}
class QuizSession extends practiceSession<PracticeItemResult>('QuizQuestion') {}
class WordSession extends practiceSession<PracticeItemResult>('WordQuestion') {}
const item = new PracticeItemResult({ correct: true, credit: 0.5 });

describe('text forms', () => {
  test.each([
    [
      account,
      'Account(id: a1, email: , displayName: Sari, username: null, usernameChangedAt: null, ' +
        'usernameForceRenameRequiredAt: null, avatarUrl: null, country: null, ' +
        'createdAt: 2024-05-01 12:00:00.000Z, emailVerified: true, hasPassword: false, ' +
        'pendingEmail: null, ' +
        'linkedAccounts: [LinkedProvider(provider: google, email: null, displayName: null)], ' +
        'settings: {volume: 1}, completedTours: {})',
    ],
    [Session.guest(), 'Session.guest()'],
    [Session.resolving(), 'Session.resolving(failure: null)'],
    [
      Session.blocked({ block: new AccountBlock({ kind: 'banned' }) }),
      'Session.blocked(block: AccountBlock(kind: BlockKind.banned, until: null, reason: null))',
    ],
    [
      ApiFailure.rateLimited({ code: 'cooldown', retryAfter: 4000 }),
      'ApiFailure.rateLimited(code: ThrottleCode.cooldown, retryAfter: 0:00:04.000000, ' +
        'resetsAt: null)',
    ],
    [
      ApiFailure.badRequest({ fieldErrors: new Map([['email', ['taken', 'odd']]]) }),
      'ApiFailure.badRequest(message: null, code: null, fieldErrors: {email: [taken, odd]})',
    ],
    [SyncStatus.synced(), 'SyncStatus.synced()'],
    [SyncStatus.pending({ count: 3 }), 'SyncStatus.pending(3)'],
    [palette, 'CustomPalette(10-20-30-1.0)'],
    [item, 'PracticeItemResult(correct: true, credit: 0.5)'],
  ])('%s', (value, text) => expect(`${value}`).toBe(text));

  test('a generic record names its item type', () => {
    expect(`${new QuizSession({ items: [item] })}`).toMatch(
      /^PracticeSessionState<QuizQuestion>\(items: \[PracticeItemResult\(.*\)\], phase: /,
    );
  });
  test('a text form of its own may be made of what the record sends', () => {
    expect(`${defaultClientConfig}`).toMatch(/^ClientConfig\({client.toast.duration: 4000, .*}\)$/);
  });
  test('times, durations and real numbers', () => {
    const time = parseTime('2024-05-01T10:00:00.123456+07:00') ?? 0;
    expect(timeText(time)).toBe('2024-05-01 03:00:00.123456Z');
    expect(isoText(noon)).toBe('2024-05-01T12:00:00.000Z');
    expect(durationText(-90_061_001.5)).toBe('-25:01:01.001500');
    expect([1, -2, 0.5, 1e21].map(realText)).toEqual(['1.0', '-2.0', '0.5', '1e+21']);
  });
});

describe('equality', () => {
  const blocked = { until: 'May', reason: 'spam' };

  test.each([
    ['records by content', account, account.copy({ linkedAccounts: [...account.linkedAccounts] })],
    ['maps by entries', account, account.copy({ settings: new Map([['volume', 1]]) })],
    ['variants without fields', ApiFailure.unauthorized(), ApiFailure.unauthorized()],
    ['not a number', palette.copy({ intensity: NaN }), palette.copy({ intensity: NaN })],
    ['a view of the values', new Search({ typed: 'Neko ' }), new Search({ typed: 'neko' })],
    ['ignored fields', widget, widget.copy({ updatedAt: 0 })],
    ['the same instance', frame, frame.copy({})],
    ['plain objects', { state: account }, { state: account.copy({}) }],
    ['sets in another order', new Set(['a', 'b']), new Set(['b', 'a'])],
    [
      'maps in another order',
      new Map([
        ['x', 1],
        ['y', 2],
      ]),
      new Map([
        ['y', 2],
        ['x', 1],
      ]),
    ],
  ])('%s: equal', (_, a, b) => expect(deepEquals(a, b)).toBe(true));

  test.each([
    ['an absent and a present field', account, account.copy({ username: '' })],
    ['variants with the same fields', ApiFailure.banned(blocked), ApiFailure.suspended(blocked)],
    ['variants without fields', Session.guest(), Session.resolving()],
    [
      'records over different item types',
      new QuizSession({ items: [item] }),
      new WordSession({ items: [item] }),
    ],
    ['another view of the values', new Search({ typed: 'neko' }), new Search({ typed: 'inu' })],
    ['a field that compares', widget, widget.copy({ validUntil: noon + 1 })],
    ['separate instances', frame, frame.copy({ bytes: new Uint8Array(1) })],
    ['lists in another order', ['a', 'b'], ['b', 'a']],
    ['a list and a set', ['a'], new Set(['a'])],
    [
      'a map and a larger one',
      new Map([['x', 1]]),
      new Map([
        ['x', 1],
        ['y', 2],
      ]),
    ],
    ['plain objects with other keys', { x: undefined }, { y: undefined }],
    ['a record and nothing', account, null],
  ])('%s: unequal', (_, a, b) => {
    expect(deepEquals(a, b)).toBe(false);
    expect(deepEquals(b, a)).toBe(false);
  });
});

test('records and variants tell what they are', () => {
  const name = (session: Session) => {
    switch (session.is) {
      case 'active':
        return session.account.displayName;
      case 'blocked':
        return session.block.kind;
      case 'guest':
      case 'resolving':
        return session.is;
    }
  };
  expect([name(Session.active({ account })), name(Session.guest())]).toEqual(['Sari', 'guest']);
  expect(account.is).toBe('Account');
});

describe('copies', () => {
  const named = account.copy({ username: 'sari' });

  test('keep what is not mentioned and clear what is null', () => {
    expect(named.copy({ email: 'x' }).username).toBe('sari');
    expect(named.copy({ username: null }).username).toBeNull();
  });
  test('stay records of the same class, and no record ever changes', () => {
    expect(named).toBeInstanceOf(Account);
    expect(() => Object.assign(named, { email: 'x' })).toThrow(TypeError);
    expect(account.username).toBeNull();
  });
  test('of a generic record keep its item type', () => {
    const running = runningPracticeSession(new QuizSession(), [item], noon);
    const session = beginPracticeSubmit(running, 'k1');
    expect(session).toBeInstanceOf(QuizSession);
    expect(session.items[0]?.credit).toBe(0.5);
  });
});

describe('enumerations', () => {
  test.each([
    [JlptLevel, 'N3', 'n3'],
    [JlptLevel, 'n3', null],
    [JlptLevel, ' N3', null],
    [JlptLevel, 'N6', null],
    [JlptLevel, 3, null],
    [ThrottleCode, 'RATE_LIMITED', 'rateLimited'],
    [ThrottleCode, 'rate_limited', 'unknown'],
    [ThrottleCode, '', 'unknown'],
    [ThrottleCode, undefined, 'unknown'],
  ])('%# reads its wire texts exactly', (type, wire, member) => {
    expect(type.fromWire(wire)).toBe(member);
  });
  test('know their members, wire texts and text forms', () => {
    expect(JlptLevel.members).toEqual(['n5', 'n4', 'n3', 'n2', 'n1']);
    expect(ThrottleCode.wire.unknown).toBe('');
    expect(JlptLevel.text('n5')).toBe('JlptLevel.n5');
  });
});

test('mistakes do not compile', () => {
  // The type check is what tests these lines; they never run.
  const mistakes = () => [
    // @ts-expect-error a field is missing
    new PracticeItemResult({}),
    // @ts-expect-error a field is misspelt
    account.copy({ emial: '' }),
    // @ts-expect-error absent is null
    account.copy({ username: undefined }),
    // @ts-expect-error the wrapped word would be lost
    optional(same(int)),
    // @ts-expect-error a lenient reader has to give a default
    lenientReader(LinkedProvider, { provider: needed(stringOrNull) }),
    // @ts-expect-error a field without a rule
    lenientReader(QuizSession, {}),
  ];
  expect(mistakes).toBeTypeOf('function');
});
