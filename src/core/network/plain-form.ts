import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import { jsonObjectOrNull, textOrNull } from '../records/json/values';
import { uuidOf } from '../records/uuid';
import type { HttpEngine, HttpReply, HttpRequest, Interceptor } from './engine';

/**
 * What a change says beyond itself, and in which order it does without: when its parts were done, when all of it
 * was, and the id by which a repeat is known. With them, late work counts as of then, and nothing counts twice.
 */
const timesOfParts = ['answeredAt', 'doneAt'];
const ownFields = ['occurredAt', 'until', 'clientMutationId'];

/** A strict server refuses what it does not know. It gets the change alone, as no work may be lost for that. */
export const speakPlainly = (engine: HttpEngine): Interceptor => ({
  after(reply) {
    const { request } = reply;
    const body = refusesForm(reply) ? plainerBody(request) : undefined;
    return body === undefined ? reply : engine.send({ ...request, body });
  },
});

const refusesForm = ({ status, body }: HttpReply): boolean =>
  (status === 400 || status === 422) && jsonObjectOrNull(body)?.ok === false;

/** Undefined where nothing can be left out any more. */
function plainerBody({ method, body }: HttpRequest): unknown {
  const fields = jsonObjectOrNull(body);
  if (!fields) return undefined;
  if (method === 'DELETE') return null;
  const text = JSON.stringify(fields);
  if (timesOfParts.some((name) => text.includes(`"${name}":`))) {
    return JSON.parse(text, (name, value: unknown) =>
      timesOfParts.includes(name) ? undefined : value,
    );
  }
  const id = textOrNull(fields.clientMutationId);
  if (id !== null && !uuid.test(id)) {
    return { ...fields, occurredAt: undefined, clientMutationId: plainId(id) };
  }
  const own = ownFields.find((name) => fields[name] !== undefined);
  if (own === undefined) return undefined;
  const plainer = { ...fields, [own]: undefined };
  return Object.values(plainer).some((value) => value !== undefined) ? plainer : null;
}

const uuid = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/;

/** That of a choice also says in which order it was made. */
const plainId = (id: string): string => uuidOf(sha256(utf8ToBytes(id)).slice(0, 16), 4);
