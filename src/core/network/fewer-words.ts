import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import { jsonObjectOrNull, textOrNull, type JsonObject } from '../records/json/values';
import { uuidOf } from '../records/uuid';
import type { JsonBody } from './engine';
import type { RawResponse } from './envelope';
import { refusesWords, type Exchange, type ToldChange } from './wording';

/** Says a change in fewer words to a server that refuses what it does not know. */
export class FewerWords {
  /** In which of its forms the server takes each kind of change. A refusal in all of them teaches nothing. */
  private readonly learned = new Map<string, number>();

  /** In the words that the server takes, as far as that is known. */
  bodyOf(change: ToldChange): JsonBody | null {
    return formsOf(change)[this.learned.get(kindOf(change)) ?? 0] ?? null;
  }

  /** Gives the first refusal where the server refuses fewer words, too: then it is about the change. */
  async sendAgain(
    change: ToldChange,
    said: JsonBody | null,
    exchange: Exchange,
    refusal: RawResponse,
  ): Promise<RawResponse> {
    const forms = formsOf(change);
    // Another change may have taught more by now.
    const first = forms.findIndex((body) => isSame(body, said));
    for (let form = first + 1; form < forms.length; form++) {
      const body = forms[form] ?? null;
      if (isSame(body, forms[form - 1])) continue;
      const reply = await exchange(body);
      if (refusesWords(reply)) continue;
      if (jsonObjectOrNull(reply.body)?.ok === true) this.learned.set(kindOf(change), form);
      return reply;
    }
    return refusal;
  }
}

/** The same for all that a learner does in one place, whatever it is done to. */
const kindOf = ({ method, path }: ToldChange) => `${method} ${path.replace(/[^/]*\d[^/]*/g, '')}`;

/** All of it, and then less and less. What is to be deleted stands in the path. */
function formsOf({ method, path, body }: ToldChange): readonly (JsonBody | null)[] {
  if (method === 'DELETE') return [body, null];
  const all = jsonObjectOrNull(body);
  if (!all) return [body];
  // Earlier versions had the level among the settings, and it may still wait there with others.
  const known = path === '/api/user/settings' ? { ...all, level: undefined } : all;
  const summed = withoutTimesOfParts(known);
  const undated = { ...summed, occurredAt: undefined, until: undefined, ...plainId(all) };
  const alone = { ...undated, clientMutationId: undefined };
  const isEmpty = JSON.stringify(alone) === '{}';
  return [all, summed, undated, alone, isEmpty ? null : alone];
}

const isSame = (one?: JsonBody | null, other?: JsonBody | null) =>
  JSON.stringify(one) === JSON.stringify(other);

const timesOfParts = ['answeredAt', 'doneAt'];

const withoutTimesOfParts = (body: JsonObject): JsonObject =>
  JSON.parse(JSON.stringify(body), (name, value: unknown) =>
    timesOfParts.includes(name) ? undefined : value,
  ) as JsonObject;

/** That of a choice also says in which order it was made, and is no UUID. */
function plainId({ clientMutationId }: JsonObject): JsonObject {
  const id = textOrNull(clientMutationId);
  if (id === null || /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/.test(id)) return {};
  return { clientMutationId: uuidOf(sha256(utf8ToBytes(id)).slice(0, 16), 4) };
}
