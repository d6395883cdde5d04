import { parseJlptLevel, type JlptLevel } from '../../core/models/jlpt-level';

/** The station that a link to the word practice opens. */
export type StationRequest = { readonly station: string; readonly level: JlptLevel };

/** Null where the link does not name both: then the learner chooses what to practise. */
export function stationRequestOf(query: URLSearchParams): StationRequest | null {
  const station = query.get('station');
  const level = parseJlptLevel(query.get('level'));
  return station !== null && level ? { station, level } : null;
}
