import { useState } from 'react';

import { JlptLevel } from '../models/jlpt-level';
import { ownPrefs, type Prefs } from '../platform/prefs';
import { controller, Notifier } from '../state/notifier';
import { useNotifier, useWatch } from '../state/react';
import type { Session } from './account';
import { provider } from './provider';
import { sessionProvider } from './session';

const key = 'velunkora_level';

/** As learners have said, or shown in an exam. Guests begin. */
const ownLevelOf = (session: Session): JlptLevel => {
  const said = session.is === 'active' ? session.account.settings.get('level') : null;
  return JlptLevel.fromWire(said) ?? 'n5';
};

/** Who reads sentences already is not told of kana and first lessons. */
export const useIsBeginner = (): boolean => useWatch(sessionProvider, ownLevelOf) === 'n5';

/**
 * The level that was chosen last, wherever that was: every page with levels opens with it. At first, and
 * when the learner has come to another one, it is their own.
 */
class ChosenLevelController extends Notifier<JlptLevel> {
  private prefs!: Prefs;
  private own!: JlptLevel;

  build(): JlptLevel {
    this.prefs = this.ref.watch(ownPrefs);
    this.own = this.ref.watch(sessionProvider, ownLevelOf);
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
