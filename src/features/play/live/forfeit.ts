import { provider } from '../../../core/account/provider';
import { versusSocketProvider, type VersusSocketClient } from './versus-socket';
import type { VersusError } from './wire';

/**
 * The match that the learner has given up. The server is told until it has heard of it: the line may just
 * be cut. Who closes the application meanwhile is out of the match anyway, as nobody waits for long.
 */
export class Forfeit {
  private matchId: string | null = null;
  /** The server takes no id, and gives up whatever is played. */
  private isPlain = false;

  constructor(private readonly client: VersusSocketClient) {}

  give(matchId: string): void {
    this.matchId = matchId;
    this.tell();
  }

  tell(): void {
    const { client, matchId, isPlain } = this;
    if (matchId === null) return;
    client.emitVersusEvent('versus:forfeit', isPlain ? undefined : { matchId });
    client.emitVersusEvent('versus:status:check'); // what is answered after it has been heard
  }

  hearRefusal({ code, event }: VersusError): void {
    if (event !== 'versus:forfeit' || code !== 'invalidPayload' || this.isPlain) return;
    this.isPlain = true;
    this.tell();
  }

  hear(event: string): void {
    if (event === 'versus:status:result') this.matchId = null;
  }
}

export const forfeitProvider = provider('forfeitProvider', (ref) => {
  const client = ref.watch(versusSocketProvider);
  const forfeit = new Forfeit(client);
  const link = (now: string) => now === 'connected' && forfeit.tell();
  const refused = (error: VersusError) => forfeit.hearRefusal(error);
  ref.onDispose(client.listen({ link, refused, packet: ({ event }) => forfeit.hear(event) }));
  return forfeit;
});
