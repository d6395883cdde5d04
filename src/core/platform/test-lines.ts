import type { WindowLine } from './windows';

type Told = (message: unknown) => void;

/** What the windows of one device tell each other, a line for each subject. For tests. */
export class TestLines {
  private readonly lines = new Map<unknown, Set<Told>>();

  constructor(private readonly deliver: (message: unknown, told: Told) => void) {}

  open(subject: unknown): WindowLine {
    const listeners = this.lines.get(subject) ?? new Set();
    this.lines.set(subject, listeners);
    let own: Told = () => {};
    return {
      tell: (message) => {
        for (const told of listeners) if (told !== own) this.deliver(message, told);
      },
      listen: (told) => {
        own = told;
        listeners.add(told);
        return () => void listeners.delete(told);
      },
    };
  }
}
