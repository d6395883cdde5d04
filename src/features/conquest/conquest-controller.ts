import { chosenLevelProvider } from '../../core/account/chosen-level';
import { provider } from '../../core/account/provider';
import { JlptLevel } from '../../core/models/jlpt-level';
import { anything, initial, optional, text } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { controller, RecordController } from '../../core/state/notifier';

type ConquestPane = 'map' | 'list';

class ConquestState extends record('ConquestState', {
  /** Counts until another one is chosen elsewhere: then it is the first that is not conquered yet. */
  level: optional(JlptLevel),
  pane: initial(anything<ConquestPane>(), 'map'),
  /** The last station that was looked at. The map rings it. */
  highlightedStationId: optional(text),
}) {}

/** What the learner looks at. It is the same again when they come back from a ride. */
class ConquestController extends RecordController<ConquestState> {
  build(): ConquestState {
    return new ConquestState();
  }

  selectConquestLevel(level: JlptLevel): void {
    this.ref.control(chosenLevelProvider).chooseLevel(level);
    this.change({ level });
  }

  setConquestPane(pane: ConquestPane): void {
    this.change({ pane });
  }

  highlightStation(highlightedStationId: string): void {
    this.change({ highlightedStationId });
  }
}

export const conquestController = provider(
  'conquestController',
  controller(() => new ConquestController()),
);
