import type { ComponentType } from 'react';

import type { Spectacle } from '../../models/design';
import { controller, Notifier } from '../../state/notifier';
import { provider } from '../../state/provider';
import type { Both } from '../../text/language';
import { spectacleTable } from './spectacles';

export interface SpectacleRequest {
  readonly kind: Spectacle;
  readonly title: Both;
  readonly subtitle?: Both;
  /** Stands in the middle of the figure. */
  readonly figure?: ComponentType;
}

/** One celebration is seen at a time; the others wait, the most important first. */
interface Stage {
  readonly current: SpectacleRequest | null;
  /** Counts them, so that the same one can start anew. */
  readonly turn: number;
  /** It is fading away. */
  readonly leaving: boolean;
  readonly waiting: readonly SpectacleRequest[];
}

/** More would come too long after what they celebrate. */
const mostWaiting = 2;

class SpectacleController extends Notifier<Stage> {
  build(): Stage {
    return { current: null, turn: 0, leaving: false, waiting: [] };
  }

  /** Shows it at once if nothing as important is to be seen. */
  showSpectacle(request: SpectacleRequest): void {
    const { current, waiting } = this.state;
    if (!current || priorityOf(request) > priorityOf(current)) return this.start(request, waiting);
    const queue = [...waiting, request].sort((a, b) => priorityOf(b) - priorityOf(a));
    this.state = { ...this.state, waiting: queue.slice(0, mostWaiting) };
  }

  dismissSpectacle(): void {
    if (this.state.current) this.state = { ...this.state, leaving: true };
  }

  /** It has faded away. */
  left(): void {
    const [next = null, ...waiting] = this.state.waiting;
    this.start(next, waiting);
  }

  private start(current: SpectacleRequest | null, waiting: readonly SpectacleRequest[]): void {
    this.state = { current, turn: this.state.turn + 1, leaving: false, waiting };
  }
}

const priorityOf = ({ kind }: SpectacleRequest): number => spectacleTable[kind].priority;

/** `useScope().control(spectacleProvider).showSpectacle(request)` celebrates over the whole application. */
export const spectacleProvider = provider(
  'spectacleProvider',
  controller(() => new SpectacleController()),
);
