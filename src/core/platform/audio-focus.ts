import type { AudioFocusState } from '../models/senses';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';
import { onPause, onResume } from './lifecycle';

/** Whether the application may be heard. What is put aside is silent. */
class AudioFocusMonitor extends Notifier<AudioFocusState> {
  build(): AudioFocusState {
    this.ref.onDispose(onPause(() => (this.state = 'lost')));
    this.ref.onDispose(onResume(() => (this.state = 'held')));
    return 'held';
  }
}

export const audioFocusMonitorProvider = provider(
  'audioFocusMonitorProvider',
  controller(() => new AudioFocusMonitor()),
);
