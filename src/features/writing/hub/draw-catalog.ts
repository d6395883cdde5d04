import { family, provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { readDrawQueue, type DrawCatalogEntry, type DrawQueue } from '../data/draw-records';
import { catalogOf, type CatalogPage } from '../data/draw-repository';

export const drawCatalog = family(
  'drawCatalog',
  reading<readonly DrawCatalogEntry[], CatalogPage>((_, page) => catalogOf(page)),
  { auto: true },
);

export const drawQueue = provider(
  'drawQueue',
  reading<DrawQueue>(() => ({ path: '/api/draw/queue', read: readDrawQueue, isFresh: true })),
  { auto: true },
);
