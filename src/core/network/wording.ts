import { loadPart } from '../platform/load-part';
import { jsonObjectOrNull } from '../records/json/values';
import type { JsonBody } from './engine';
import type { RawResponse } from './envelope';
import { ApiFailure } from './failure';
import type { FewerWords } from './fewer-words';

/** What a request is to change. */
export interface ToldChange {
  readonly method: string;
  readonly path: string;
  readonly body: JsonBody | null;
}

export type Exchange = (body: JsonBody | null) => Promise<RawResponse>;

/**
 * A server may refuse a change for what it says beyond itself: when it was done, and the id by which a repeat
 * is known. It then gets the change in fewer words, as no work may be lost for that.
 */
export class Wording {
  /** Comes with the first refusal: with most servers it is never needed. */
  private fewerWords: FewerWords | null = null;

  async send(change: ToldChange, exchange: Exchange): Promise<RawResponse> {
    const { fewerWords } = this;
    const said = fewerWords ? fewerWords.bodyOf(change) : change.body;
    const reply = await exchange(said);
    if (!refusesWords(reply) || !saysMore(change)) return reply;
    const part = await loadPart(() => import('./fewer-words'));
    if (!part) return unsaid;
    this.fewerWords ??= new part.FewerWords();
    return this.fewerWords.sendAgain(change, said, exchange, reply);
  }
}

export const refusesWords = ({ status, body }: RawResponse): boolean =>
  (status === 400 || status === 422) && jsonObjectOrNull(body)?.ok === false;

/** Whatever says more also has an id. A sign-in, as an example, has none, and is sent once. */
const saysMore = ({ body }: ToldChange): boolean =>
  JSON.stringify(body).includes('"clientMutationId":');

/** It may still be taken, and waits as it does without a connection. */
const unsaid: RawResponse = {
  status: null,
  body: null,
  failure: ApiFailure.network({ kind: 'unreachable' }),
};
