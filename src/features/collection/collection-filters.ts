import { SrsStage } from '../../core/models/dictionary';
import { JlptLevel } from '../../core/models/jlpt-level';
import type { Query } from '../../core/network/engine';
import { enumeration } from '../../core/records/enumeration';
import { initial, optional, text, type OneOf } from '../../core/records/kinds';
import { record } from '../../core/records/record';

export const CollectionSort = enumeration('CollectionSort', ['recent', 'due', 'level', 'mastered']);
export type CollectionSort = OneOf<typeof CollectionSort>;

export const CollectionFlag = enumeration('CollectionFlag', ['leech', 'suspended', 'buried']);
export type CollectionFlag = OneOf<typeof CollectionFlag>;

/** Which collected words are listed, and in which order. A new one leaves nothing out. */
export class CollectionFilters extends record('CollectionFilters', {
  /** As it was typed. */
  query: initial(text, ''),
  level: optional(JlptLevel),
  stage: optional(SrsStage),
  flag: optional(CollectionFlag),
  sort: initial(CollectionSort, 'recent'),
}) {
  get activeFilterCount(): number {
    return [this.query.trim(), this.level, this.stage, this.flag].filter(Boolean).length;
  }

  /** What the server is asked for. */
  get asked(): Query {
    const { level, stage, flag, sort } = this;
    const q = this.query.trim();
    return {
      ...(q && { q }),
      ...(level && { level: JlptLevel.wire[level] }),
      ...(stage && { stage: SrsStage.wire[stage] }),
      ...(flag && { flag: CollectionFlag.wire[flag] }),
      sort: CollectionSort.wire[sort],
    };
  }
}
