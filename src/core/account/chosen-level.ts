import { useState } from 'react';

import { JlptLevel } from '../models/jlpt-level';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { controller, Notifier } from '../state/notifier';
import { useNotifier, useWatch } from '../state/react';
import type { Session } from './account';
import { provider } from './provider';
import { sessionProvider } from './session';

const saidKey = 'velunkora_said_level';
const key = 'velunkora_level';

/** As the account knows it from the learner, or from an exam. Guests begin. */
export const toldLevelOf = (session: Session): JlptLevel => {
  const told = session.is === 'active' ? session.account.settings.get('level') : null;
  return JlptLevel.fromWire(told) ?? 'n5';
};

/** The learner's own level. What they have just said holds until the account tells of another one. */
class OwnLevelController extends Notifier<JlptLevel> {
  private told!: JlptLevel;

  build(): JlptLevel {
    const prefs = this.ref.watch(ownPrefs);
    this.told = this.ref.watch(sessionProvider, toldLevelOf);
    const { level, told } = prefs.readJson(saidKey) ?? {};
    if (told === this.told) return JlptLevel.fromWire(level) ?? this.told;
    prefs.remove(saidKey);
    return this.told;
  }

  /** Every page with levels opens with it, whatever was chosen there before. */
  sayOwnLevel(level: JlptLevel): void {
    const prefs = this.ref.read(ownPrefs);
    prefs.writeJson(saidKey, { level: JlptLevel.wire[level], told: this.told });
    prefs.remove(key);
    this.state = level;
  }
}

export const ownLevelProvider = provider(
  'ownLevelProvider',
  controller(() => new OwnLevelController()),
);

/** Who reads sentences already is not told of kana and first lessons. */
export const useIsBeginner = (): boolean => useWatch(ownLevelProvider) === 'n5';

/**
 * The level that was chosen last, wherever that was: every page with levels opens with it. At first, and
 * when the learner has come to another one, it is their own.
 */
class ChosenLevelController extends Notifier<JlptLevel> {
  private prefs!: Prefs;
  private own!: JlptLevel;

  build(): JlptLevel {
    this.prefs = this.ref.watch(ownPrefs);
    this.own = this.ref.watch(ownLevelProvider);
    const { level, own } = this.prefs.readJson(key) ?? {};
    return (own === this.own && JlptLevel.fromWire(level)) || this.own;
  }

  chooseLevel(level: JlptLevel): void {
    this.state = level;
    this.prefs.writeJson(key, { level: JlptLevel.wire[level], own: this.own });
  }
}

export const chosenLevelProvider = provider(
  'chosenLevelProvider',
  controller(() => new ChosenLevelController()),
);

/** The level of a page, and how to choose another one. `nearest` is for what was chosen elsewhere, and may not be there. */
export function useChosenLevel(nearest = (level: JlptLevel) => level) {
  const [last, levels] = useNotifier(chosenLevelProvider);
  const [here, stay] = useState<JlptLevel | null>(null);
  const choose = (level: JlptLevel) => {
    stay(level);
    levels.chooseLevel(level);
  };
  return [here === last ? here : nearest(last), choose] as const;
}
