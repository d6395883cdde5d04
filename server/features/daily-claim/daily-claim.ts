import { intOrNull } from '../../../src/core/records/json/values';
import type {
  ClaimAnswerResult,
  DailyClaimToday,
} from '../../../src/features/daily-claim/data/daily-claim-replies';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { whenDone } from '../../shared/when-done';
import type { Learner } from '../../shared/world';
import { Study } from '../../study/study';
import { DailyPacks } from './daily-packs';

export function dailyClaim(routes: Routes): void {
  const packsOf = (context: RouteContext, learner: Learner) => {
    const world = context.get('world');
    const study = new Study(world, learner);
    return { study, packs: new DailyPacks(world, learner, study) };
  };
  routes.get(
    '/api/daily-claim/today',
    signedIn((context, learner) =>
      ok<DailyClaimToday>(context, packsOf(context, learner).packs.today(localeOf(context))),
    ),
  );
  // No need for the id of the request: a second one finds the pack that the first has opened.
  routes.post(
    '/api/daily-claim/open',
    signedIn((context, learner) => {
      const { packs } = packsOf(context, learner);
      if (!packs.open()) return refuse(context, 403, 'NO_PACK_LEFT');
      return ok<DailyClaimToday>(context, packs.today(localeOf(context)));
    }),
  );
  routes.post(
    '/api/daily-claim/answer',
    signedIn(async (context, learner) => {
      const { cardId, selectedSenseId, clientMutationId, occurredAt } = await bodyOf(context);
      const { study, packs } = packsOf(context, learner);
      const choice = {
        cardId: intOrNull(cardId),
        senseId: intOrNull(selectedSenseId),
        madeAt: whenDone(occurredAt),
      };
      const { answer } = study.once(textOf(clientMutationId), () =>
        packs.answer(choice, localeOf(context)),
      );
      return typeof answer === 'number'
        ? refuse(context, answer, refusals[answer])
        : ok<ClaimAnswerResult>(context, answer);
    }),
  );
}

const refusals = { 400: 'NO_SUCH_CHOICE', 404: 'CARD_NOT_FOUND', 409: 'ALREADY_SETTLED' };
