import { JlptLevel, parseJlptLevel } from '../../core/models/jlpt-level';
import { lenientReader, listOf, or } from '../../core/records/json/readers';
import {
  isTrue,
  jsonObjectOrNull,
  mapOrEmpty,
  readJsonIntOrZero,
  stringOrNull,
} from '../../core/records/json/values';
import { flag, int, list, optional, text } from '../../core/records/kinds';
import { record } from '../../core/records/record';

export class GrammarExample extends record('GrammarExample', {
  ja: text,
  /** In kana. */
  reading: optional(text),
  en: optional(text),
  id: optional(text),
}) {}

/** What is taught of a point. */
export class GrammarPointDetail extends record('GrammarPointDetail', {
  meaningEn: text,
  meaningId: text,
  structure: optional(text),
  nuanceEn: optional(text),
  nuanceId: optional(text),
  examples: list(GrammarExample),
}) {}

export class GrammarPointEntry extends record('GrammarPointEntry', {
  /** 0 for one that cannot be chosen. */
  id: int,
  title: text,
  level: JlptLevel,
  /** It is among the learner's reviews. */
  collected: flag,
  detail: optional(GrammarPointDetail),
  stage: optional(text),
}) {}

/** What the grammar reviews have to do today. */
export class GrammarSummary extends record('GrammarSummary', {
  due: int,
  learning: int,
  total: int,
  newRemaining: int,
}) {}

const orEmpty = or(stringOrNull, '');

const readExample = lenientReader(GrammarExample, {
  ja: orEmpty,
  reading: stringOrNull,
  en: stringOrNull,
  id: stringOrNull,
});

const readDetail = lenientReader(GrammarPointDetail, {
  meaningEn: orEmpty,
  meaningId: orEmpty,
  structure: stringOrNull,
  nuanceEn: stringOrNull,
  nuanceId: stringOrNull,
  examples: listOf((value) => {
    const example = readExample(value);
    return example.ja === '' ? null : example;
  }),
});

export const readGrammarPoints = listOf(
  lenientReader(GrammarPointEntry, {
    id: (_, _key, { point }) => readJsonIntOrZero(mapOrEmpty(point).id),
    title: orEmpty,
    level: or(parseJlptLevel, 'n5'),
    collected: isTrue,
    detail: (_, _key, { point }) => jsonObjectOrNull(point) && readDetail(point),
    stage: stringOrNull,
  }),
);

export const readGrammarSummary = lenientReader(GrammarSummary, {
  due: readJsonIntOrZero,
  learning: readJsonIntOrZero,
  total: readJsonIntOrZero,
  newRemaining: readJsonIntOrZero,
});
