import { provider } from '../../../core/account/provider';
import { prefsProvider } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';
import { parseTrackCode, type TrackCode } from './learn-overview';

const key = 'velunkora_learn_track';

/** The track that the learner follows; null until one is known. */
export class SelectedTrackController extends Notifier<TrackCode | null> {
  build(): TrackCode | null {
    return parseTrackCode(this.ref.watch(prefsProvider).read(key));
  }

  selectTrack(track: TrackCode): void {
    this.state = track;
    this.ref.read(prefsProvider).write(key, track.code);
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
