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
  /** It is to say first whether the learner is still in this match. */
  private isAsked = false;

  constructor(private readonly client: VersusSocketClient) {}

  give(matchId: string): void {
    this.matchId = matchId;
    this.tell();
  }

  /** After a cut line. By now the learner may play another match, which must not be given up. */
  tellAgain(): void {
    if (!this.isPlain) return this.tell();
    this.isAsked = this.matchId !== null;
    if (this.isAsked) this.client.emitVersusEvent('versus:status:check');
  }

  hearRefusal({ code, event }: VersusError): void {
    if (event !== 'versus:forfeit' || code !== 'invalidPayload' || this.isPlain) return;
    this.isPlain = true;
    this.tell();
  }

  hear({ event, payload }: VersusPacket): void {
    if (event !== 'versus:status:result') return;
    // Where it had to be said twice, the first answer comes too early.
    const isTooEarly = this.isPlain && this.isGiven(mapOrEmpty(payload).matchId);
    if (!isTooEarly) this.matchId = null;
    else if (this.isAsked) this.tell();
  }

  /** The learner has left this match, and the server has not said yet that it knows. */
  isGiven = (matchId: unknown): boolean => this.matchId !== null && matchId === this.matchId;

  private tell(): void {
    const { client, matchId, isPlain } = this;
    if (matchId === null) return;
    this.isAsked = false;
    client.emitVersusEvent('versus:forfeit', isPlain ? undefined : { matchId });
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
