import type { ServerDocument, Sourced, StoredReads } from '../../data/stored-read';
import type { ApiClient } from '../../network/client';
import type { DataReader } from '../../network/envelope';
import type { Result } from '../../network/failure';
import type { Duration, Time } from '../../records/time';

/** So long a text can be had without a connection. */
const twoWeeks: Duration = 14 * 86_400_000;

interface Texts<Text, Verdict> {
  /** Below it lies all that belongs to the practice. */
  readonly root: string;
  /** What is asked about a text goes for one language, where it has several. */
  readonly query: { readonly lang?: string };
  readonly readText: DataReader<Text>;
  readonly readVerdict: DataReader<Verdict>;
}

/** The texts of a practice, and the server's verdict on what a learner makes of one. */
export class TextRepository<Text, Verdict> {
  constructor(
    protected readonly api: ApiClient,
    private readonly reads: StoredReads,
    private readonly texts: Texts<Text, Verdict>,
  ) {}

  serverNow(): Time {
    return this.api.serverNow();
  }

  /** Only the server's. */
  fetchPassage(id: string, isForced: boolean): Promise<Result<Sourced<Text>>> {
    return this.reads.ask(this.documentOf(id), isForced);
  }

  /** What this device has kept of it. */
  async readCachedPassage(id: string): Promise<Text | null> {
    return (await this.reads.readCopy(this.documentOf(id)))?.value ?? null;
  }

  async checkAttempt(id: string, typed: string, mutationId: string): Promise<Result<Verdict>> {
    const { root, query, readVerdict } = this.texts;
    const body = { passageId: id, ...query, userInput: typed, clientMutationId: mutationId };
    const answer = await this.api.postJson(`${root}/check`, readVerdict, body);
    this.api.invalidateCachedPath(`${root}/passages`); // the shelf tells the best score
    return answer;
  }

  protected pathOf(id: string): string {
    return `${this.texts.root}/passages/${encodeURIComponent(id)}`;
  }

  private documentOf(id: string): ServerDocument<Text> {
    const { query, readText: read } = this.texts;
    return { path: this.pathOf(id), query, read, isShared: true, keepFor: twoWeeks };
  }
}
