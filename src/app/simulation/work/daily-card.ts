import type { Learner } from '../../../../server/shared/world';
import { newUuid } from '../../../core/records/uuid';
import type { ClaimCard } from '../../../features/daily-claim/data/daily-claim-replies';
import { dailyClaimRepositoryProvider } from '../../../features/daily-claim/data/daily-claim-repository';
import type { SimulatedWorld } from '../simulated-world';
import { forgetOne, letRefusedGo } from './refused';
import type { Scene, Work } from './work';

/** An answer to a card of the day. Each is wrong: a right one would also count as a review. */
export const dailyCard: Work = {
  weight: 8,
  async do({ world, window }) {
    const { learnerId } = window;
    if (learnerId === null) return;
    const repository = window.ref.read(dailyClaimRepositoryProvider);
    const today = await repository.openPack(newUuid());
    const cards = today.is === 'Ok' ? today.value.pack?.cards : [];
    const card = cards?.find(({ status }) => status === 'sealed');
    const wrong = card?.choices.find(({ senseId }) => senseId !== card.wordId);
    if (!card || !wrong || window.learnerId !== learnerId) return;
    const done = world.begin(dailyCard, window, String(card.cardId));
    await repository.submitAnswer(card.cardId, wrong.senseId, newUuid(), (reply) => {
      if (reply?.is !== 'Err') done.is = 'made';
    });
  },
  found: (world, learner) =>
    lastPackOf(world, learner).flatMap(({ cardId, wrongAttempts }) =>
      Array.from({ length: wrongAttempts }, () => String(cardId)),
    ),
  finish,
};

type Card = Pick<ClaimCard, 'cardId' | 'wrongAttempts' | 'status'>;

/** All that the server knows of them. */
function lastPackOf({ server }: SimulatedWorld, learner: Learner): readonly Card[] {
  const none: { pack: { cards: readonly Card[] } | null } = { pack: null };
  return server.part(learner, 'dailyClaim', () => none).pack?.cards ?? [];
}

/** The server was right to refuse an answer to a card that is settled, or gone with its day. */
async function finish(scene: Scene): Promise<void> {
  const { world, window } = scene;
  const learner = world.learners.find(({ id }) => id === window.learnerId);
  if (!learner) return;
  const cards = lastPackOf(world, learner);
  await letRefusedGo(scene, 'dailyClaim.answer', ({ payload }) => {
    const { cardId } = JSON.parse(payload) as Card;
    if (cards.some((card) => card.cardId === cardId && card.status === 'sealed')) return false;
    forgetOne(scene, dailyCard, String(cardId));
    return true;
  });
  const isGone = (mark: string) => cards.every(({ cardId }) => String(cardId) !== mark);
  for (const one of world.done) {
    if (one.work === dailyCard && one.learnerId === learner.id && isGone(one.mark)) {
      one.is = 'unsure';
    }
  }
}
