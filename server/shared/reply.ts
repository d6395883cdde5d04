import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

import type { UiLocale } from '../../src/core/models/account';
import { mapOrEmpty, textOrNull, type JsonObject } from '../../src/core/records/json/values';

/**
 * What an answer may say: the fields that its reader on the device looks for, also in the lists and records
 * among them. Any other name is a slip, which would leave a page empty. `Other` are the names of what the
 * reader takes in a way of its own.
 */
export type Told<R, Other extends string = never> = R extends readonly (infer One)[]
  ? readonly Told<One, Other>[]
  : R extends number // also a time, which is sent as a text
    ? unknown
    : R extends object
      ? ToldFields<R, Other>
      : unknown;

type ToldFields<R, Other extends string> = {
  readonly [F in keyof R | Other]?: F extends Exclude<keyof R, Other>
    ? Told<Exclude<R[F], null | undefined>> | null | undefined
    : unknown;
};

/**
 * Every answer is `{ ok: true, data }`, with paging and the like beside it. Who answers anything says what
 * the device makes of it: `ok<Person>(context, person)`, or `ok<unknown>` where it reads nothing of that.
 */
export const ok = <R = never>(
  context: Context,
  data: Told<NoInfer<R>> | null = null,
  extras: object = {},
) => context.json({ ok: true, data, ...extras });

/**
 * Every refusal is `{ ok: false, error, code }`. Programs understand the code: without one, a missing
 * address says nothing about what was sent there.
 */
export const refuse = (
  context: Context,
  status: ContentfulStatusCode,
  error: string,
  extras: object = {},
) => context.json({ ok: false, error, code: error, ...extras }, status);

export type Json = JsonObject;

/** The JSON object of a request; an empty one where there is none. */
export async function bodyOf(context: Context): Promise<Json> {
  try {
    return readJson(await context.req.text());
  } catch {
    return {};
  }
}

/**
 * What a device has sent. Names that every object has are left out: a value with a `toString` of its own
 * cannot even be compared as a text.
 */
export const readJson = (text: string): Json =>
  mapOrEmpty(
    JSON.parse(text, (name, value: unknown) => (name in Object.prototype ? undefined : value)),
  );

export const textOf = (value: unknown): string => textOrNull(value) ?? '';

/** The language in which the learner reads the interface. */
export const localeOf = (context: Context): UiLocale =>
  context.req.header('x-ui-locale') === 'id' ? 'id' : 'en';

/** The rows of a list that `page` and `pageSize` ask for. */
export function pageOf<T>(context: Context, items: readonly T[], usualSize: number): readonly T[] {
  const size = numberOf(context, 'pageSize', usualSize);
  const start = (numberOf(context, 'page', 1) - 1) * size;
  return items.slice(start, start + size);
}

export function numberOf(context: Context, name: string, usual: number): number {
  const number = Number(context.req.query(name) ?? usual);
  return Number.isInteger(number) && number > 0 && number <= 1000 ? number : usual;
}
