import type { UiLocale } from '../../src/core/models/account';
import { isCollected } from '../../src/core/models/flashcards';
import { romajiOf } from '../../src/core/text/romaji-of';
import type { CollectedCard, CollectionSense } from '../../src/features/collection/collected-card';
import type {
  CollectionLevelStat,
  CollectionStats,
} from '../../src/features/collection/collection-stats';
import { dictionary, levels, type DictionaryWord } from '../content/dictionary';
import { taughtLevels } from '../content/taught-levels';
import { searchWords } from '../search/search';
import { textOf, type Json, type Told } from '../shared/reply';
import type { CardDesk } from './card-desk';
import type { Card } from './cards';
import type { Study } from './study';
import { collectionOf } from './word-summaries';

interface Collected {
  readonly word: DictionaryWord;
  readonly card: Card;
}

async function collected(
  study: Study,
  counts: (card: Json) => boolean = isCollected,
): Promise<readonly Collected[]> {
  const { byId } = await dictionary();
  return study.rowsOf('wordCards').flatMap(({ id, data }) => {
    const isTheirs = data.direction === 'jp_to_en' && counts(data);
    const word = isTheirs && byId.get(Number(data.wordId));
    return word ? [{ word, card: { kind: 'word' as const, id, data } }] : [];
  });
}

export async function statsOf(desk: CardDesk) {
  const { words } = await dictionary();
  const all = await collected(desk.study);
  const today = new Set(desk.today.cards.map(({ id }) => id));
  const count = (isCounted: (card: Card) => boolean) =>
    all.filter(({ card }) => isCounted(card)).length;
  const totals = {
    collected: all.length,
    due: count(({ id }) => today.has(id)),
    mastered: count(({ data }) => Boolean(data.masteredAt)),
    leeches: count(({ data }) => Boolean(data.leechAt)),
  } satisfies Told<CollectionStats>;
  // Also what they know without having seen it here.
  const known = await collected(desk.study, (card) => isCollected(card) || card.state !== 'new');
  const isKnown = new Set(known.map(({ word }) => word));
  const byLevel = levels.map((level) => {
    // Of the levels that we teach some entries, such as ます, come in no lesson: nobody has to find them.
    const ofLevel = words.filter(
      (word) =>
        word.level === level && (!(level in taughtLevels) || word.taught || isKnown.has(word)),
    );
    const collected = ofLevel.filter((word) => isKnown.has(word)).length;
    const total = ofLevel.length;
    return { level, collected, total } satisfies Told<CollectionLevelStat>;
  });
  return { totals, byLevel } satisfies Told<CollectionStats, 'totals'>;
}

export async function collectionRows(
  study: Study,
  locale: UiLocale,
  { q = '', level, stage, flag, sort = 'recent' }: { readonly [name: string]: string | undefined },
): Promise<readonly Told<CollectedCard>[]> {
  const now = new Date().toISOString();
  const typed = q.trim().toLowerCase();
  const places = await placesFor(typed);
  const found = (await collected(study)).filter(
    ({ word, card: { data } }) =>
      (!level || word.level === level) &&
      (!stage || stageOf(data) === stage) &&
      (!flag || isFlagged(data, flag, now)) &&
      (typed === '' ||
        places.has(word.id) ||
        saysOf(word, locale).some((text) => text.includes(typed))),
  );
  const placeOf = ({ word }: Collected) => places.get(word.id) ?? places.size;
  const likeliest = (a: Collected, b: Collected) => placeOf(a) - placeOf(b) || recent(a, b);
  const order = sort === 'recent' ? likeliest : (orders[sort] ?? recent);
  return found.sort(order).map((one) => rowOf(one, study, locale));
}

/** Found as in the dictionary: also by its forms, and what was most likely meant comes first. */
const placesFor = async (typed: string): Promise<ReadonlyMap<number, number>> =>
  new Map((await searchWords(typed)).map(({ id }, place) => [id, place]));

const saysOf = ({ writing, kana, senses }: DictionaryWord, locale: UiLocale) => [
  writing,
  kana,
  romajiOf(kana),
  romajiOf(kana).replaceAll("'", ''),
  ...senses.flatMap(({ glosses }) => glosses[locale].map((gloss) => gloss.toLowerCase())),
];

const latestFirst = (name: string) => (a: Collected, b: Collected) =>
  textOf(b.card.data[name]).localeCompare(textOf(a.card.data[name]));

const addedAt = ({ data }: Card) => textOf(data.chosenAt ?? data.collectedAt);
const recent = (a: Collected, b: Collected) => addedAt(b.card).localeCompare(addedAt(a.card));
const orders: { readonly [sort: string]: (a: Collected, b: Collected) => number } = {
  due: (a, b) => latestFirst('due')(b, a),
  level: (a, b) => levels.indexOf(a.word.level) - levels.indexOf(b.word.level) || recent(a, b),
  mastered: (a, b) => latestFirst('masteredAt')(a, b) || recent(a, b),
};

function isFlagged(data: Json, flag: string, now: string): boolean {
  if (flag === 'leech') return Boolean(data.leechAt);
  if (flag === 'suspended') return Boolean(data.suspendedAt);
  return !data.suspendedAt && textOf(data.buriedUntil) > now;
}

/** What comes back after three weeks or later is known well. */
export function stageOf({ state, masteredAt, intervalDays }: Json): string {
  if (masteredAt) return 'master';
  if (state === 'new') return 'new';
  if (state !== 'review') return 'learning';
  return Number(intervalDays) < 21 ? 'young' : 'mature';
}

function rowOf(
  { word, card: { data } }: Collected,
  study: Study,
  locale: UiLocale,
): Told<CollectedCard, 'unlocked'> {
  const { id, writing, kana, level, senses } = word;
  const unlocked = new Set(collectionOf(word, study).unlockedSenseIds);
  const { state, due, intervalDays, masteredAt, leechAt, suspendedAt, buriedUntil } = data;
  return {
    wordId: id,
    expression: writing,
    kana,
    romaji: romajiOf(kana),
    jlptLevel: level,
    usuallyKana: false,
    wordRetired: false,
    meanings: senses
      .filter((sense) => unlocked.has(sense.id))
      .map((sense): Told<CollectionSense> => ({
        senseId: sense.id,
        glossTexts: sense.glosses[locale],
      })),
    unlocked: { count: unlocked.size, total: senses.length },
    srs: {
      state,
      stage: stageOf(data),
      due,
      intervalDays,
      masteredAt,
      leechAt,
      suspendedAt,
      buriedUntil,
    },
  };
}
