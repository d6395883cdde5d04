import { describe, expect, test } from 'vitest';

import { deepEquals, deepHash } from './equality';
import { parseJson } from './json/parse';
import { lenientReader, needed } from './json/readers';
import {
  readChoiceQuestion,
  readClassroom,
  readClientConfig,
  readLeaderboard,
  readLocalizedText,
  readMatchPlayer,
  readTeachingOverview,
} from './json/test-readers';
import {
  dateOrNull,
  filledOrNull,
  intOrNull,
  readJsonInt,
  readOptionalDouble,
  stringOrNull,
  trimmedOrNull,
} from './json/values';
import { int, optional, realText, same } from './kinds';
import {
  Account,
  AccountBlock,
  ApiFailure,
  AuthCallbackCode,
  ClassState,
  ClientConfig,
  CollectionCard,
  CustomPalette,
  HomeState,
  JlptLevel,
  LinkedProvider,
  PracticeItemResult,
  QuizQuestion,
  QuizSession,
  SemanticVersion,
  Session,
  submitting,
  SyncStatus,
  SyncStatusSnapshot,
  ThrottleCode,
  WordSession,
} from './test-records';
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
const config = new ClientConfig({
  'client.toast.duration': 4000,
  'client.username.minLength': 3,
  'client.help.enabled': true,
  'client.mascot.intensityCeiling': 'hype',
  minSupportedBuild: 120,
  'mobile.updateUrl': '',
});
const version = (...preRelease: string[]) =>
  new SemanticVersion({ major: 1, minor: 2, patch: 0, preRelease });
const palette = new CustomPalette({ baseHue: 10, accentHue: 20, sparkHue: 30, intensity: 1 });
const question = new QuizQuestion({ id: 'q1' });
const card = new CollectionCard({
  wordId: 7,
  expression: '猫',
  kana: 'ねこ',
  romaji: 'neko',
  jlptLevel: 'n5',
  usuallyKana: false,
  wordRetired: false,
  meanings: ['cat'],
  unlockedCount: 1,
  unlockedTotal: 2,
  dueAt: noon,
});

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
    [new AuthCallbackCode({ code: 'secret' }), 'AuthCallbackCode(<redacted>)'],
    [SyncStatus.synced(), 'SyncStatus.synced()'],
    [SyncStatus.pending({ count: 3 }), 'SyncStatus.pending(3)'],
    [
      new SyncStatusSnapshot({ pending: 2 }),
      'SyncStatusSnapshot(pending: 2, sending: 0, failed: 0, partial: false)',
    ],
    [palette, 'CustomPalette(10-20-30-1.0)'],
    [version(), '1.2.0'],
    [version('rc', '1'), '1.2.0-rc.1'],
    [
      new PracticeItemResult({ isRight: true, credit: 0.5 }),
      'PracticeItemResult(isRight: true, credit: 0.5)',
    ],
    [
      config,
      'ClientConfig({client.toast.duration: 4000, client.username.minLength: 3, ' +
        'client.help.enabled: true, client.mascot.intensityCeiling: hype, ' +
        'mobile.minSupportedVersion: , mobile.updateUrl: })',
    ],
  ])('%s', (value, text) => expect(`${value}`).toBe(text));

  test('a generic record names its item type', () => {
    const session = new QuizSession({ items: [question], startedAt: noon });
    expect(`${session}`).toMatch(
      /^PracticeSessionState<QuizQuestion>\(items: \[QuizQuestion\(id: q1\)\], phase: /,
    );
  });
  test('times, durations and real numbers', () => {
    const time = parseTime('2024-05-01T10:00:00.123456+07:00') ?? 0;
    expect(timeText(time)).toBe('2024-05-01 03:00:00.123456Z');
    expect(isoText(noon)).toBe('2024-05-01T12:00:00.000Z');
    expect(durationText(-90_061_001.5)).toBe('-25:01:01.001500');
    expect([1, -2, 0.5, 1e21].map(realText)).toEqual(['1.0', '-2.0', '0.5', '1e+21']);
  });
  test('a set-like field prints as a list', () => {
    const home = new HomeState({ pending: ['levelUp'] });
    expect(`${home}`).toContain('pending: [HomeCelebration.levelUp], celebratedLevel: 0');
  });
});

describe('equality', () => {
  const detail = { name: 'Kelas A' };
  const items = [question];
  const blocked = { until: 'May', reason: 'spam' };

  test.each([
    ['records by content', account, account.copy({ linkedAccounts: [...account.linkedAccounts] })],
    ['maps by entries', account, account.copy({ settings: new Map([['volume', 1]]) })],
    ['variants without fields', ApiFailure.unauthorized(), ApiFailure.unauthorized()],
    [
      'a list whose order does not matter',
      new HomeState({ pending: ['levelUp', 'dailyGoal'] }),
      new HomeState({ pending: ['dailyGoal', 'levelUp'] }),
    ],
    ['not a number', palette.copy({ intensity: NaN }), palette.copy({ intensity: NaN })],
    ['numeric identifiers by number', version('rc', '01'), version('rc', '1')],
    ['ignored fields', card, card.copy({ expression: '犬', jlptLevel: 'n1', meanings: [] })],
    ['the same instance', new ClassState({ detail }), new ClassState({ detail })],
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
  ])('%s: equal, with equal hashes', (_, a, b) => {
    expect(deepEquals(a, b)).toBe(true);
    expect(deepHash(a)).toBe(deepHash(b));
  });

  test.each([
    ['an absent and a present field', account, account.copy({ username: '' })],
    ['variants with the same fields', ApiFailure.banned(blocked), ApiFailure.suspended(blocked)],
    ['variants without fields', Session.guest(), Session.resolving()],
    [
      'records over different item types',
      new QuizSession({ items, startedAt: noon }),
      new WordSession({ items, startedAt: noon }),
    ],
    ['a release and its candidate', version(), version('rc', '1')],
    ['a field that compares', card, card.copy({ dueAt: noon + 1 })],
    ['separate instances', new ClassState({ detail }), new ClassState({ detail: { ...detail } })],
    [
      'lists in another order',
      new ClassState({ announcements: ['a', 'b'] }),
      new ClassState({ announcements: ['b', 'a'] }),
    ],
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

  test('swapped values change the hash', () => {
    expect(deepHash(palette)).not.toBe(deepHash(palette.copy({ baseHue: 20, accentHue: 10 })));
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
    const session = submitting(new QuizSession({ items: [question], startedAt: noon }), 'k1');
    expect(session.items[0]?.id).toBe('q1');
    expect(submitting(session, 'k2')).toMatchObject({ phase: 'submitting', submitKey: 'k1' });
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

describe('JSON values', () => {
  test.each([
    [
      readJsonInt,
      [
        [7.99, 7],
        [-0.5, 0],
        ['7', null],
        [true, null],
        [null, null],
      ],
    ],
    [
      intOrNull,
      [
        [' 42 ', 42],
        ['+3', 3],
        ['-3', -3],
        ['0x1F', 31],
        ['4.0', null],
        ['', null],
        [-3.9, -3],
      ],
    ],
    [
      readOptionalDouble,
      [
        ['0.75', 0.75],
        [2, 2],
        ['', null],
        ['0x10', null],
        ['Infinity', null],
      ],
    ],
    [
      stringOrNull,
      [
        [' ', ' '],
        ['', null],
        [5, null],
      ],
    ],
    [
      trimmedOrNull,
      [
        [' a ', 'a'],
        [' ', null],
      ],
    ],
    [
      filledOrNull,
      [
        [' a ', ' a '],
        [' ', null],
      ],
    ],
    [
      dateOrNull,
      [
        ['2024-05-01T10:00:00+07:00', Date.UTC(2024, 4, 1, 3)],
        ['2024-05-01', new Date(2024, 4, 1).getTime()],
        ['May 1, 2024', null],
        ['yesterday', null],
      ],
    ],
  ] as const)('%o', (read, cases) => {
    for (const [json, value] of cases) expect(read(json)).toBe(value);
  });
});

describe('record readers', () => {
  const klass = { id: 'c1', name: ' Kelas A ', studentCount: 3.7, energy: 1, myRole: 'HEAD' };

  test('give defaults where a value is missing or wrong', () => {
    expect(`${readClassroom(klass)}`).toBe(
      'Classroom(id: c1, name:  Kelas A , code: , studentCount: 3, energy: 1.0, ' +
        'leaderboardEnabled: true, myRole: ClassMemberRole.unknown)',
    );
    expect(`${readMatchPlayer({ userId: 'u1', score: '12', connected: null })}`).toBe(
      'MatchPlayer(userId: u1, displayName: , score: 0, lives: null, connected: true, ' +
        'isBot: false)',
    );
    expect(deepEquals(readMatchPlayer('nothing'), readMatchPlayer({}))).toBe(true);
  });

  test('that drop leave out what lacks a needed field', () => {
    const classes = [
      klass,
      { ...klass, id: '' },
      { ...klass, name: '  ' },
      7,
      { ...klass, id: 'c2' },
    ];
    const overview = readTeachingOverview({ classes, tasks: { open: 2 } });
    expect(overview.classes?.map((one) => one.id)).toEqual(['c1', 'c2']);
    expect(overview.openTasks).toBe(2);
    expect(readTeachingOverview({ classes: {} }).classes).toBeNull();
  });

  test('that are strict fail as a whole', () => {
    const entry = { displayName: 5, overallMmr: null, mmr: 950 };
    const expected =
      'Leaderboard(entries: [LeaderboardEntry(displayName: , username: null, rating: 950)])';
    expect(`${readLeaderboard({ entries: [entry] })}`).toBe(expected);
    expect(`${readLeaderboard({})}`).toBe('Leaderboard(entries: [])');
    expect(() => readLeaderboard({ entries: 'none' })).toThrow('"entries" does not read.');
    expect(() => readLeaderboard({ entries: [{ ...entry, username: 5 }] })).toThrow('"username"');
  });

  test('of lists leave items out or keep their places', () => {
    const json = `{"choices": ["a", 5, "", "b"], "choiceKana": [null, "b"],
      "completedSteps": [1, "2", 3.0, 4]}`;
    expect(`${readChoiceQuestion(parseJson(json))}`).toBe(
      'ChoiceQuestion(choices: [a, , , b], choiceKana: [null, b], completedSteps: [1, 4])',
    );
  });

  test.each([
    [' Halo ', 'LocalizedText(en: Halo, id: Halo)'],
    [{ en: 'Hi', id: '' }, 'LocalizedText(en: Hi, id: Hi)'],
    [{ en: 5, id: 'Hai' }, 'LocalizedText(en: Hai, id: Hai)'],
    [{ en: ' ' }, 'null'],
    [7, 'null'],
  ])('a text in two languages from %j', (json, text) => {
    expect(String(readLocalizedText(json))).toBe(text);
  });

  test('tell integers from numbers written with a fraction', () => {
    const read = (duration: string) =>
      readClientConfig(parseJson(`{"client.toast.duration": ${duration}, "note": "1.0"}`));
    const milliseconds = ['1000', '100', '90000', '1000.0', '1e3', '"1000"'].map(
      (duration) => read(duration)['client.toast.duration'],
    );
    expect(milliseconds).toEqual([1000, 500, 60_000, 4000, 4000, 4000]);
  });

  test('read a key in two ways', () => {
    const read = (minimum: unknown) => readClientConfig({ 'mobile.minSupportedVersion': minimum });
    expect(read(120)).toMatchObject({ minSupportedBuild: 120, 'mobile.minSupportedVersion': null });
    expect(read('1.4.0')).toMatchObject({ minSupportedBuild: null });
    expect(read(120).toJson()).toMatchObject({ 'mobile.minSupportedVersion': '' });
  });
});

test('mistakes do not compile', () => {
  // The type check is what tests these lines; they never run.
  const mistakes = () => [
    // @ts-expect-error a field is missing
    new QuizQuestion({}),
    // @ts-expect-error a field is misspelt
    account.copy({ emial: '' }),
    // @ts-expect-error absent is null
    account.copy({ username: undefined }),
    // @ts-expect-error the wrapped word would be lost
    optional(same(int)),
    // @ts-expect-error a lenient reader has to give a default
    lenientReader(QuizQuestion, { id: needed(stringOrNull) }),
    // @ts-expect-error a field without a rule
    lenientReader(HomeState, {}),
  ];
  expect(mistakes).toBeTypeOf('function');
});
