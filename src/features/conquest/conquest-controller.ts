import { provider } from '../../core/account/provider';
import type { JlptLevel } from '../../core/models/jlpt-level';
import { controller, Notifier } from '../../core/state/notifier';

type ConquestPane = 'map' | 'list';

interface ConquestState {
  /** Null until the learner chooses: then it is the first that is not conquered yet. */
  readonly level: JlptLevel | null;
  readonly pane: ConquestPane;
  /** The last station that was looked at. The map rings it. */
  readonly highlightedStationId: string | null;
}

/** What the learner looks at. It is the same again when they come back from a ride. */
export class ConquestController extends Notifier<ConquestState> {
  build(): ConquestState {
    return { level: null, pane: 'map', highlightedStationId: null };
  }

  selectConquestLevel(level: JlptLevel): void {
    this.change({ level });
  }

  setConquestPane(pane: ConquestPane): void {
    this.change({ pane });
  }

  highlightStation(highlightedStationId: string): void {
    this.change({ highlightedStationId });
  }

  private change(changes: Partial<ConquestState>): void {
    this.state = { ...this.state, ...changes };
  }
}

export const conquestController = provider(
  'conquestController',
  controller(() => new ConquestController()),
);
