import { both, type Both } from '../../../core/text/language';

/** Calls back who waits for somebody in a room, wherever they are by then. */
export const hasCome = (name: string): Both =>
  both(`${name} is here to play`, `${name} sudah datang untuk bertanding`);
