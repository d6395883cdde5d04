/** What is done to the next requests of a path. */
interface Fault {
  /** The beginning of the paths, and the method where only one is meant. */
  readonly path: string;
  readonly method?: string;
  times: number;
  readonly delay?: number;
  readonly status?: number;
  readonly headers?: Record<string, string>;
  readonly body?: unknown;
  /** The request is carried out, and its answer never arrives. */
  readonly drop?: boolean;
}

/** More than any test looks through. A server that runs for weeks must not keep all that it has heard. */
const mostReceived = 10_000;

/** Lets a test delay, refuse and drop requests, and see what arrived. */
export class TestSwitches {
  faults: Fault[] = [];
  received: { method: string; path: string; body: unknown }[] = [];
  /** Ends the live connections, as a tunnel does. */
  cutLines = (): void => {};
  /** The mode of all quick matches; else it is drawn. */
  quickMode: string | null = null;
  /** Whether bots answer as fast as they can; else chance decides. */
  areBotsQuick = false;

  note(request: TestSwitches['received'][number]): void {
    this.received.push(request);
    if (this.received.length > mostReceived) this.received.shift();
  }

  take(method: string, path: string): Fault | undefined {
    const fault = this.faults.find(
      (one) => one.times > 0 && path.startsWith(one.path) && (one.method ?? method) === method,
    );
    if (fault) fault.times--;
    return fault;
  }
}
