import { afterEach, expect, test, vi } from 'vitest';

import { Arena } from '../../../../server/versus/arena';
import { QuickClock } from '../../../../server/versus/quick-clock';
import type { Player } from '../../../../server/versus/seat';
import { seededRandom } from '../../../core/design/painters/random';
import { mapOrEmpty, textOrNull } from '../../../core/records/json/values';
import { applyVersusEvent } from './match-events';
import { newMatch, type MatchState } from './match-state';

const second = 1000;
const minute = 60 * second;

/** What is known to all who are there. */
interface Evening {
  readonly clock: QuickClock;
  readonly random: () => number;
  readonly arena: Arena;
  readonly codes: string[];
}

/** Somebody who plays with whom they find, and leaves or loses the line as it comes. */
class Visitor {
  match: MatchState | null = null;
  isOnline = true;
  /** The match in which the server has them. */
  place: string | null = null;
  private disagreesSince: number | null = null;

  constructor(
    readonly player: Player,
    private readonly evening: () => Evening,
  ) {}

  hear(event: string, payload: unknown): void {
    if (!this.isOnline) return;
    const { matchId, code, event: refused } = mapOrEmpty(payload);
    if (event === 'versus:status:result') this.place = textOrNull(matchId);
    if (event === 'versus:created') this.match = newMatch(String(matchId));
    if (code === 'NOT_IN_MATCH' && refused === 'versus:sync') this.match = null;
    if (this.match) {
      this.match = applyVersusEvent(this.match, event, payload, this.evening().clock.now());
    }
  }

  send(event: string, payload: object = {}): void {
    if (this.isOnline) this.evening().arena.receive(this.player, event, { ...payload });
  }

  /** Where the server has them is where their device is, but for a moment. */
  agrees(now: number): boolean {
    this.send('versus:status:check');
    const here = this.match?.phase === 'result' ? null : (this.match?.matchId ?? null);
    if (!this.isOnline || here === this.place) this.disagreesSince = null;
    else this.disagreesSince ??= now;
    return this.disagreesSince === null || now - this.disagreesSince < 3 * second;
  }

  act(): void {
    const { random } = this.evening();
    if (!this.isOnline) return;
    if (random() < 0.03) this.loseLine();
    else if (!this.match) this.lookForMatch(random());
    else if (this.match.phase === 'result') this.match = null;
    else if (random() < 0.05) this.giveUp(this.match);
    else if (this.match.phase !== 'playing') this.send('versus:ready');
    else {
      const answer = Math.floor(random() * 4);
      this.send('versus:answer', { questionIndex: this.match.index, answer });
    }
  }

  private lookForMatch(luck: number): void {
    const { codes, random } = this.evening();
    const terms = { mode: 'PARTICLE_WAR', matchType: 'custom', jlptLevel: 'N5' };
    if (luck < 0.2) this.send('versus:queue:join', { ...terms, matchType: 'ranked' });
    else if (luck < 0.4) this.send('versus:queue:join', { ...terms, matchType: 'quick' });
    else if (luck < 0.6) {
      this.send('versus:create', terms);
      if (this.match?.inviteCode) codes.push(this.match.inviteCode);
    } else {
      this.send('versus:join', { inviteCode: codes.at(-1 - Math.floor(random() * 2)) });
      this.comeBack();
    }
  }

  private giveUp({ matchId }: MatchState): void {
    this.match = null;
    this.send('versus:forfeit', { matchId });
  }

  private loseLine(): void {
    const { arena, clock, random } = this.evening();
    this.isOnline = false;
    if (random() < 0.4) this.match = null; // the application was closed
    arena.lose(this.player);
    clock.after(random() * minute, () => {
      this.isOnline = true;
      this.comeBack();
    });
  }

  private comeBack(): void {
    this.send('versus:status:check');
    const matchId = this.match?.matchId ?? this.place;
    if (!matchId || this.match?.phase === 'result') return;
    this.match ??= newMatch(matchId);
    this.send('versus:sync', { matchId });
  }
}

/** Two in one match see each other there, with the points that each of them has. */
function seesTruly({ match }: Visitor, other: Visitor): boolean {
  const [here, there] = [match, other.match];
  if (here?.phase !== 'playing' || there?.phase !== 'playing') return true;
  const shown = here.players.find(({ userId }) => userId === other.player.userId);
  const isHere = here.matchId === there.matchId;
  return isHere ? shown?.score === there.score : shown?.connected !== true;
}

afterEach(() => vi.restoreAllMocks());

test('whoever comes and goes, all see the same matches, and nobody is held in one', () => {
  for (let seed = 1; seed <= 8; seed++) {
    const random = seededRandom(seed);
    vi.spyOn(Math, 'random').mockImplementation(random);
    const clock = new QuickClock();
    const tell = ({ key }: Player, event: string, payload: unknown) =>
      visitors.find(({ player }) => player.key === key)?.hear(event, payload);
    const evening = { clock, random, codes: [], arena: new Arena({ clock, random, tell }) };
    const visitors = ['Dewi', 'Budi', 'Rina', 'Sari', 'Made'].map(
      (id) =>
        new Visitor({ key: id, userId: id, displayName: id, locale: 'id' } as const, () => evening),
    );
    const faults = new Set<string>();
    const look = () => {
      for (const one of visitors) {
        if (!one.agrees(clock.now())) faults.add(`${one.player.key} is elsewhere, seed ${seed}`);
        for (const other of visitors) {
          const areThere = one !== other && one.isOnline && other.isOnline;
          if (areThere && !seesTruly(one, other)) faults.add(`Points differ, seed ${seed}`);
        }
        if (clock.now() < 30 * minute) one.act();
      }
      clock.after(second, look);
    };
    look();
    clock.runUntil(() => clock.now() > 45 * minute);
    expect([...faults]).toEqual([]);
    expect(visitors.map(({ place }) => place)).toEqual(visitors.map(() => null));
  }
});
