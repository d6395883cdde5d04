import { ownLevelProvider } from '../account/chosen-level';
import { provider } from '../account/provider';
import { sessionProvider } from '../account/session';
import { beginningChange } from '../data/outbox/account-changes';
import { outboxProvider } from '../data/sync/providers';
import { JlptLevel } from '../models/jlpt-level';
import { ignoreData } from '../network/client';
import { delayed } from '../platform/delayed';
import { controller, Notifier } from '../state/notifier';
import { PrefSaveBatcher, type PrefSaveState } from './save-batcher';

/**
 * How the learner changes their level, and how that fares on its way to the account. It goes alone: a server
 * need not know it among the settings, and would refuse them with it.
 */
class LevelSyncController extends Notifier<PrefSaveState> {
  private batcher!: PrefSaveBatcher;

  build(): PrefSaveState {
    const { ref } = this;
    const session = ref.control(sessionProvider);
    const outbox = ref.read(outboxProvider);
    const batcher = new PrefSaveBatcher({
      delayed: delayed(ref, 500),
      send: (answers) => outbox.send(beginningChange(answers), ignoreData),
      saved: () => void session.refreshAccount(),
      report: (saveState) => (this.state = saveState),
      isCurrent: () => ref.alive,
    });
    ref.onDispose(session.beforeSignOut(() => batcher.flushPrefWrites()));
    this.batcher = batcher;
    return 'idle';
  }

  changeLevel(value: JlptLevel): void {
    const own = this.ref.control(ownLevelProvider);
    const previousValue = own.state;
    const patch = { level: JlptLevel.wire[value] };
    own.sayOwnLevel(value);
    this.batcher.stageSettingsChange('level', {
      patch,
      value,
      previousValue,
      apply: (level) => own.sayOwnLevel(level as JlptLevel),
    });
  }
}

export const levelSyncControllerProvider = provider(
  'levelSyncControllerProvider',
  controller(() => new LevelSyncController()),
);
