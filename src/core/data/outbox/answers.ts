import type { RawResponse } from '../../network/envelope';
import type { WindowLine } from '../../platform/windows';

/** Null: not yet, and the change waits. */
type HearRaw = (answer: RawResponse | null) => void;

interface Told {
  readonly clientMutationId: string;
  readonly answer: RawResponse;
}

/** Brings the server's answers to who waits for them, also when another window has sent the change. */
export class Answers {
  private readonly waiting = new Map<string, HearRaw>();

  constructor(private readonly line: WindowLine) {}

  /** Returns the way to stop. */
  listen = (): (() => void) => this.line.listen((told) => this.pass(told as Told));

  expect(clientMutationId: string, hear: HearRaw): void {
    this.waiting.set(clientMutationId, hear);
  }

  tell(clientMutationId: string, answer: RawResponse): void {
    const told = { clientMutationId, answer };
    this.pass(told);
    this.line.tell(told);
  }

  /** A try to send everything has ended: who has no answer yet need not stand there for it. */
  delay(): void {
    for (const hear of this.waiting.values()) hear(null);
  }

  private pass({ clientMutationId, answer }: Told): void {
    this.waiting.get(clientMutationId)?.(answer);
    this.waiting.delete(clientMutationId);
  }
}
