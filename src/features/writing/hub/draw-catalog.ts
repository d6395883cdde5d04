import { family, provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { JlptLevel } from '../../../core/models/jlpt-level';
import {
  readDrawCatalog,
  readDrawQueue,
  type DrawCatalogEntry,
  type DrawQueue,
} from '../data/draw-records';
import type { DrawCatalogScript } from '../data/draw-repository';

/** A page of the catalogue; only kanji have levels. */
export interface CatalogPage {
  readonly [field: string]: string | undefined;
  readonly script: DrawCatalogScript;
  readonly level?: JlptLevel;
}

export const drawCatalog = family(
  'drawCatalog',
  reading<readonly DrawCatalogEntry[], CatalogPage>((_, { script, level }) => ({
    path: '/api/draw/catalog',
    query: { script, ...(level && { level: JlptLevel.wire[level] }) },
    read: readDrawCatalog,
    isShared: true,
  })),
  { auto: true },
);

export const drawQueue = provider(
  'drawQueue',
  reading<DrawQueue>(() => ({ path: '/api/draw/queue', read: readDrawQueue, isFresh: true })),
  { auto: true },
);
