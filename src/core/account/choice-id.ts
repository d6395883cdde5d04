import type { Time } from '../records/time';

/** On which device something was chosen, and when each thing in it. */
interface Chosen {
  readonly device: string;
  readonly times: { readonly [name: string]: Time };
}

/**
 * An older choice may arrive after a newer one. The id of the request tells the server which is which, so
 * that a request holds nothing but the choice.
 */
export const choiceId = ({ device, times }: Chosen): string =>
  `${device}?${Object.entries(times)
    .map(([name, at]) => `${name}=${at}`)
    .join('&')}`;

/** Without times for what is no choice. */
export function readChoiceId(id: string): Chosen {
  const [device = '', times] = id.split('?');
  const entries = [...new URLSearchParams(times)].map(([name, at]) => [name, Number(at)]);
  return { device, times: Object.fromEntries(entries) };
}

/** For one request that says what several have said, the last one latest. */
export function joinedChoiceId(ids: readonly string[]): string {
  const all = ids.map(readChoiceId);
  const times = Object.assign({}, ...all.map((one) => one.times));
  return choiceId({ device: all.at(-1)?.device ?? '', times });
}
