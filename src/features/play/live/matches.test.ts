import { expect, test, vi } from 'vitest';

import { Arena } from '../../../../server/versus/arena';
import { botPlayer } from '../../../../server/versus/bots';
import { QuickClock } from '../../../../server/versus/quick-clock';
import { liveModes, rulesOf, type LiveMode } from '../../../../server/versus/rules';
import type { Player } from '../../../../server/versus/seat';
import { seededRandom } from '../../../core/design/painters/random';
import type { Clock } from '../../../core/platform/clock';
import { VersusMode } from '../versus/modes';
import { applyVersusEvent } from './match-events';
import { newMatch, type MatchState } from './match-state';

/** A learner who taps around, also where nothing is asked, and whose line breaks now and then. */
class Device {
  state: MatchState = newMatch('');
  isOnline = true;
  hasMissed = false;

  constructor(
    readonly player: Player,
    private readonly arena: () => Arena,
    private readonly clock: Clock,
    private readonly random: () => number,
  ) {}

  hear(event: string, payload: unknown): void {
    if (!this.isOnline) return;
    if (event === 'versus:created') {
      this.state = newMatch((payload as { matchId: string }).matchId);
    }
    this.state = applyVersusEvent(this.state, event, payload, this.clock.now());
  }

  send(event: string, payload = {}): void {
    if (this.isOnline) this.arena().receive(this.player, event, payload);
  }

  tapAround(): void {
    this.clock.after(200 + this.random() * 4000, () => {
      if (this.state.phase === 'result') return;
      if (this.random() < 0.04) this.breakLine();
      const { index } = this.state;
      const questionIndex = this.random() < 0.1 ? index + 1 : index;
      const answer = Math.floor(this.random() * 4);
      this.send('versus:answer', { questionIndex, answer, timeMs: 0, score: 9999 });
      if (this.random() < 0.2) this.send('versus:answer', { questionIndex, answer, timeMs: 0 });
      this.tapAround();
    });
  }

  private breakLine(): void {
    if (!this.isOnline) return;
    this.isOnline = false;
    this.hasMissed = true;
    this.arena().lose(this.player);
    this.clock.after(this.random() * 40_000, () => {
      this.isOnline = true;
      this.send('versus:sync', { matchId: this.state.matchId });
    });
  }
}

function simulate(seed: number, mode: LiveMode, count = 2): readonly Device[] {
  const random = seededRandom(seed);
  vi.spyOn(Math, 'random').mockImplementation(random);
  const clock = new QuickClock();
  const tell = (player: Player, event: string, payload: unknown) =>
    devices.find((one) => one.player.key === player.key)?.hear(event, payload);
  const arena: Arena = new Arena({ clock, random, tell });
  const devices = Array.from({ length: count }, (_, index) => {
    const id = `u${index}`;
    const player = { key: id, userId: id, displayName: id, locale: 'en' } as const;
    return new Device(player, () => arena, clock, random);
  });
  const [host, ...guests] = devices;
  const terms = { mode: VersusMode.wire[mode], matchType: 'custom', jlptLevel: 'N5' };
  host?.send('versus:create', terms);
  const { inviteCode, matchId } = host?.state ?? newMatch('');
  for (const guest of guests) {
    guest.state = newMatch(matchId);
    guest.send('versus:join', { inviteCode });
  }
  for (const device of devices) {
    device.send('versus:ready');
    device.tapAround();
  }
  clock.runUntil(() => devices.every(({ state }) => state.phase === 'result'));
  vi.restoreAllMocks();
  return devices;
}

test.each(liveModes)('all devices agree on how each match ended: %s', (mode) => {
  for (let seed = 1; seed <= 25; seed++) {
    const most = rulesOf[mode].mostPlayers;
    const devices = simulate(seed, mode, 2 + (seed % (most - 1)));
    const [first] = devices;
    expect(first?.state.summary, `seed ${seed}`).not.toBeNull();
    for (const device of devices) {
      const { state, player } = device;
      expect(state.summary, `seed ${seed}`).toEqual(first?.state.summary);
      const inTheEnd = state.summary?.players.find(({ userId }) => userId === player.userId);
      if (!device.hasMissed) expect(inTheEnd?.score, `seed ${seed}`).toBe(state.score);
    }
  }
});

test('who is out of lives in one round of a series plays on in the next', () => {
  const clock = new QuickClock();
  const player = { key: 'u', userId: 'u', displayName: 'u', locale: 'en' } as const;
  const arena: Arena = new Arena({ clock, tell: (_, ...told) => device.hear(...told) });
  const device = new Device(player, () => arena, clock, Math.random);
  const modes = ['particleWar', 'speedQuiz', 'vocabShowdown'] as const;
  const match = arena.open({ matchType: 'ranked', jlptLevel: 'n5', modes });
  match.sit(botPlayer(), true);
  arena.seat(player, match);
  device.send('versus:ready');
  clock.runUntil(() => device.state.lives === 0); // time runs out three times
  clock.runUntil(() => device.state.phase === 'playing' && device.state.mode === 'speedQuiz');
  expect(device.state.lives).toBeNull();
});

test('the end of a match given up before does not end the next one', () => {
  const playing = { ...newMatch('next'), phase: 'playing' } as const;
  const end = (matchId?: string) =>
    applyVersusEvent(playing, 'versus:end', { match: { matchId, players: [] } }, 0).phase;
  expect([end('given up'), end('next'), end()]).toEqual(['playing', 'result', 'result']);
});

test.each([
  ['stale_lobby', 'staleLobby'],
  [undefined, 'unknown'],
])('a match that is cancelled for %s ends', (reason, cancelReason) => {
  const state = applyVersusEvent(newMatch('m'), 'versus:cancelled', { reason }, 0);
  expect(state).toMatchObject({ phase: 'result', cancelReason });
});
