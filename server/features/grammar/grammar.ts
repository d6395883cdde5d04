import { isCollected } from '../../../src/core/models/flashcards';
import { isoText } from '../../../src/core/records/time';
import type {
  GrammarExample,
  GrammarPointDetail,
  GrammarPointEntry,
  GrammarSummary,
} from '../../../src/features/grammar/grammar-points';
import { allGrammarPoints, type Cloze, type GrammarPoint } from '../../content/grammar';
import { explained } from '../../content/grammar-terms';
import { inKana, withoutReadings } from '../../content/text-tables';
import { signedIn } from '../../shared/learners';
import { isOvertaken } from '../../shared/newest-choices';
import { bodyOf, localeOf, ok, pageOf, refuse, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { grammarCard } from '../../study/card-books/grammar-cards';
import { CardDesk } from '../../study/card-desk';
import { beforeAllNew, newCard } from '../../study/cards';
import { stageOf } from '../../study/collection-lists';
import type { RowData, Study } from '../../study/study';

/** The grammar points of a level, and which of them a learner has among the reviews. */
export function grammar(routes: Routes): void {
  routes.get(
    '/api/grammar/summary',
    signedIn((context, learner) =>
      ok<GrammarSummary>(context, new CardDesk(context.get('world'), learner).grammarSummary()),
    ),
  );
  routes.get(
    '/api/grammar/browse',
    signedIn((context, learner) => {
      const { study } = new CardDesk(context.get('world'), learner);
      const level = context.req.query('level');
      const points = allGrammarPoints.filter((point) => point.level === level);
      const rows = pageOf(context, points, 50).map((point) => rowOf(point, study, context));
      return ok<readonly GrammarPointEntry[]>(context, rows, { total: points.length });
    }),
  );
  routes.post('/api/grammar/collect', changing(collect));
  routes.post('/api/grammar/remove', changing(remove));
}

const changing = (change: (point: GrammarPoint, study: Study) => void) =>
  signedIn(async (context: RouteContext, learner: Learner) => {
    const [world, body] = [context.get('world'), await bodyOf(context)];
    const point = allGrammarPoints.find(({ id }) => id === body.grammarPointId);
    if (!point) return refuse(context, 404, 'UNKNOWN_POINT');
    if (!isOvertaken(world, learner, body, 'grammarPointId'))
      change(point, new CardDesk(world, learner).study);
    return ok<unknown>(context, {});
  });

const cardOf = (point: GrammarPoint, study: Study): Json | null =>
  study.find('grammarCards', grammarCard(point).id)?.data ?? null;

/** What lies ready without the learner having seen or picked it is still to be picked. */
const isPicked = (card: Json | null): boolean =>
  card !== null && !card.suspendedAt && isCollected(card);

/** Comes back to where it was; one that was never seen comes before all other new cards. */
function collect(point: GrammarPoint, study: Study): void {
  const known = cardOf(point, study);
  if (isPicked(known)) return;
  const { id, identity } = grammarCard(point);
  const due = isoText(beforeAllNew(study, Date.now()));
  const isSeen = known && isCollected(known) && known.state !== 'new';
  const card: RowData = isSeen
    ? { ...known, suspendedAt: null }
    : { ...newCard(identity, 'collection'), due };
  study.put('grammarCards', id, card);
}

function remove(point: GrammarPoint, study: Study): void {
  const known = cardOf(point, study);
  if (!known) return;
  const suspendedAt = new Date().toISOString();
  study.put('grammarCards', grammarCard(point).id, { ...known, suspendedAt });
}

function rowOf(
  point: GrammarPoint,
  study: Study,
  context: RouteContext,
): Told<GrammarPointEntry, 'point'> {
  const locale = localeOf(context);
  const card = cardOf(point, study);
  const collected = isPicked(card);
  const { id, level, title, structure, meaning, clozes } = point;
  return {
    title: explained(title, locale),
    level,
    collected,
    stage: card && collected ? stageOf(card) : null,
    point: {
      id,
      meaningEn: meaning.en,
      meaningId: meaning.id,
      structure: explained(structure, locale),
      examples: clozes.map(exampleOf),
    } satisfies Told<GrammarPointDetail, 'id'>,
  };
}

function exampleOf({ sentence, answers, en, id }: Cloze): Told<GrammarExample> {
  const text = sentence.replace('{blank}', answers[0] ?? '');
  return { ja: withoutReadings(text), reading: inKana(text), en, id };
}
