import type { JlptLevel } from '../../../core/models/jlpt-level';
import { once } from '../../../core/text/once';
import type { ConquestNetworkSpec } from './network-spec';
import { readNetwork } from './network-text';
import { dedevoz } from './networks/dedevoz';
import { ginza } from './networks/ginza';
import { kansai } from './networks/kansai';
import { shinkansen } from './networks/shinkansen';
import { yamanote } from './networks/yamanote';

/** The networks that there are, by their keys, from the easiest level. */
export const conquestNetworkSpecs = once(
  (): ReadonlyMap<string, ConquestNetworkSpec> =>
    new Map(
      [yamanote, ginza, kansai, dedevoz, shinkansen].map((one) => [one.key, readNetwork(one)]),
    ),
);

/** For a level of which the server says nothing. */
export const networkKeyByLevel: Readonly<Record<JlptLevel, string>> = {
  n5: yamanote.key,
  n4: ginza.key,
  n3: kansai.key,
  n2: dedevoz.key,
  n1: shinkansen.key,
};
