import { controller, Notifier } from './notifier';
import { provider } from './provider';

/** Something that a row or a button asks of the server. */
export interface Command<Answer> {
  /** Shows the change before the server has answered. */
  readonly show?: () => void;
  readonly send: () => Promise<Answer>;
  /** Shows again what was there: the server did not take it. */
  readonly putBack?: () => void;
}

/** What is being asked, by the names of the rows. */
class Commands extends Notifier<ReadonlySet<string>> {
  build = (): ReadonlySet<string> => new Set();

  /**
   * One at a time for each name, wherever it is pressed. Null when it was busy; else the answer, also when
   * the page has been left meanwhile.
   */
  async run<Answer extends { readonly is: string }>(
    name: string,
    { show, send, putBack }: Command<Answer>,
  ): Promise<Answer | null> {
    if (this.state.has(name)) return null;
    this.state = new Set(this.state).add(name);
    let isTaken = false;
    try {
      show?.();
      const answer = await send();
      isTaken = answer.is !== 'Err';
      return answer;
    } finally {
      if (!isTaken) putBack?.();
      this.state = new Set([...this.state].filter((one) => one !== name));
    }
  }
}

export const commands = provider(
  'commands',
  controller(() => new Commands()),
);
