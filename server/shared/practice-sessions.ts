import { randomUUID } from 'node:crypto';

import { refuse } from './reply';
import type { RouteContext } from './routes';
import type { Learner, World } from './world';

const lifetime = 30 * 60_000;

/** Practice that the server has prepared and will check. Its id is all that a guest has to show. */
export class PracticeSessions<T> {
  constructor(
    private readonly world: World,
    /** Whose sessions: one feature does not answer for another. */
    private readonly feature: string,
  ) {}

  /** Gives the id. */
  open(content: T, learner?: Learner): string {
    const { sessions } = this.world;
    for (const [id, { endsAt }] of sessions) if (endsAt <= Date.now()) sessions.delete(id);
    const id = randomUUID();
    const ownerId = learner?.id ?? null;
    sessions.set(id, { feature: this.feature, ownerId, content, endsAt: Date.now() + lifetime });
    return id;
  }

  /** Null once it has ended, and for another learner. A guest may sign in on the way. */
  find(id: unknown, learner?: Learner): T | null {
    const session = this.world.sessions.get(String(id));
    if (!session || session.feature !== this.feature || session.endsAt <= Date.now()) return null;
    const isTheirs = session.ownerId === null || session.ownerId === learner?.id;
    return isTheirs ? (session.content as T) : null;
  }

  close(id: unknown): void {
    if (this.world.sessions.get(String(id))?.feature === this.feature) {
      this.world.sessions.delete(String(id));
    }
  }
}

/** For requests about a session that is not there any more. Devices go by the code. */
export const refuseExpired = (context: RouteContext): Response =>
  refuse(context, 404, 'The session has ended', { code: 'SESSION_EXPIRED' });
