import { toldLevelOf } from '../../../core/account/chosen-level';
import { handedOnChoices } from '../../../core/account/guest-texts';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';
import { parseTrackCode, type TrackCode } from './learn-overview';

const key = handedOnChoices.learnTrack;

/** The track that the learner follows; null until one is known. */
class SelectedTrackController extends Notifier<TrackCode | null> {
  private own!: Prefs;

  build(): TrackCode | null {
    this.own = this.ref.watch(ownPrefs);
    this.ref.watch(sessionProvider, toldLevelOf); // with another level learners go on elsewhere
    return parseTrackCode(this.own.read(key));
  }

  selectTrack(track: TrackCode): void {
    this.state = track;
    this.own.write(key, track.code);
  }

  /** Not the learner's choice, so it is not kept. */
  adoptTrack(track: TrackCode): void {
    this.state = track;
  }
}

export const selectedTrackProvider = provider(
  'selectedTrackProvider',
  controller(() => new SelectedTrackController()),
  { auto: true },
);
