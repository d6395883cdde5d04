import { provider } from '../../../core/account/provider';
import { mapOrEmpty } from '../../../core/records/json/values';
import { versusSocketProvider, type VersusPacket, type VersusSocketClient } from './versus-socket';
import type { VersusError } from './wire';

/**
 * The match that the learner has given up. The server is told until it has heard of it: the line may just
 * be cut. Who closes the application meanwhile is out of the match anyway, as nobody waits for long.
 */
export class Forfeit {
  private matchId: string | null = null;
  /** The server takes no id, and gives up whatever is played. */
  private isPlain = false;
  /** After a cut line it is to say first whether the learner is still in this match: a later one must go on. */
  private isAsked = false;

  constructor(private readonly client: VersusSocketClient) {}

  give(matchId: string): void {
    this.matchId = matchId;
    this.isAsked = false;
    this.tell();
  }

  tellAgain(): void {
    this.isAsked = true;
    this.tell();
  }

  hearRefusal({ code, event }: VersusError): void {
    if (event !== 'versus:forfeit' || code !== 'invalidPayload' || this.isPlain) return;
    this.isPlain = true;
    this.tell();
  }

  hear({ event, payload }: VersusPacket): void {
    if (event !== 'versus:status:result') return;
    const isStillThere = this.isPlain && this.isGiven(mapOrEmpty(payload).matchId);
    if (!isStillThere) this.matchId = null;
    else if (this.isAsked) {
      this.isAsked = false; // once, as it may need a moment for it
      this.tell();
    }
  }

  /** The learner has left this match, and the server has not said yet that it knows. */
  isGiven = (matchId: unknown): boolean => this.matchId !== null && matchId === this.matchId;

  private tell(): void {
    const { client, matchId, isPlain, isAsked } = this;
    if (matchId === null) return;
    if (!isPlain) client.emitVersusEvent('versus:forfeit', { matchId });
    else if (!isAsked) client.emitVersusEvent('versus:forfeit');
    client.emitVersusEvent('versus:status:check'); // what is answered after it has been heard
  }
}

export const forfeitProvider = provider('forfeitProvider', (ref) => {
  const client = ref.watch(versusSocketProvider);
  const forfeit = new Forfeit(client);
  const link = (now: string) => now === 'connected' && forfeit.tellAgain();
  const refused = (error: VersusError) => forfeit.hearRefusal(error);
  ref.onDispose(client.listen({ link, refused, packet: (packet) => forfeit.hear(packet) }));
  return forfeit;
});
