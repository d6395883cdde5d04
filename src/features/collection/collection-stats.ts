import { JlptLevel, parseJlptLevel } from '../../core/models/jlpt-level';
import { droppingReader, needed, readJsonListOf } from '../../core/records/json/readers';
import { intOrZero, mapOrEmpty } from '../../core/records/json/values';
import { initial, int, list } from '../../core/records/kinds';
import { record } from '../../core/records/record';

export class CollectionLevelStat extends record('CollectionLevelStat', {
  level: JlptLevel,
  collected: int,
  total: int,
}) {}

/** How many words the learner has collected. A new one knows of none. */
export class CollectionStats extends record('CollectionStats', {
  collected: initial(int, 0),
  due: initial(int, 0),
  mastered: initial(int, 0),
  leeches: initial(int, 0),
  byLevel: initial(list(CollectionLevelStat), []),
}) {}

const readLevelStat = droppingReader(CollectionLevelStat, {
  level: needed(parseJlptLevel),
  collected: intOrZero,
  total: intOrZero,
});

export function readCollectionStats(data: unknown): CollectionStats {
  const { totals, byLevel } = mapOrEmpty(data);
  const { collected, due, mastered, leeches } = mapOrEmpty(totals);
  return new CollectionStats({
    collected: intOrZero(collected),
    due: intOrZero(due),
    mastered: intOrZero(mastered),
    leeches: intOrZero(leeches),
    byLevel: readJsonListOf(byLevel, readLevelStat),
  });
}
