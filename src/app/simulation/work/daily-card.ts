/*
 * Opens the pack of the day, answers one sealed card wrongly, and finds such answers again through
 * the wrong attempts that the server has counted. The card id as text is the mark that joins the
 * two sides, and `found` repeats it once for each wrong attempt. `letGo` afterwards goes through
 * refused answers and cards that the server no longer lists, and turns the deeds that can't be
 * relied on to 'unsure'.
 */
import type { Learner } from '../../../../server/shared/world';
import type { Time } from '../../../core/records/time';
import { newUuid } from '../../../core/records/uuid';
import type { ClaimCard } from '../../../features/daily-claim/data/daily-claim-replies';
import { dailyClaimRepositoryProvider } from '../../../features/daily-claim/data/daily-claim-repository';
import type { SimulatedWorld } from '../simulated-world';
import { forgetOne, letRefusedGo, mayBeLate } from './refused';
import type { Scene, Work } from './work';

const hour = 3_600_000;

/** An answer to a card of the day. Each is wrong: a right one would also count as a review. */
export const dailyCard: Work = {
  weight: 8,
  async do({ world, device, window }) {
    const { learnerId } = window;
    if (learnerId === null) return;
    const repository = window.ref.read(dailyClaimRepositoryProvider);
    const today = await repository.openPack(newUuid());
    const cards = today.is === 'Ok' ? today.value.pack?.cards : [];
    const card = cards?.find(({ status }) => status === 'sealed');
    const wrong = card?.choices.find(({ senseId }) => senseId !== card.wordId);
    // The learner is compared again because another may have signed in while the pack was being
    // opened, and the deed would then go to the wrong one.
    if (!card || !wrong || window.learnerId !== learnerId) return;
    const done = world.begin(dailyCard, window, String(card.cardId));
    device.mayEnterTunnel();
    // A missing reply counts as made too; an Err leaves the deed as `begin` gave it.
    await repository.submitAnswer(card.cardId, wrong.senseId, newUuid(), (reply) => {
      if (reply?.is !== 'Err') done.is = 'made';
    });
  },
  found: (world, learner) =>
    cardsOf(world, learner).flatMap(({ cardId, wrongAttempts }) =>
      Array.from({ length: wrongAttempts }, () => String(cardId)),
    ),
  letGo,
};

type Card = Pick<ClaimCard, 'cardId' | 'wrongAttempts' | 'status'>;

interface Pack {
  readonly day: Time;
  readonly cards: readonly Card[];
}

/** All that the server still knows of. */
function cardsOf({ server }: SimulatedWorld, learner: Learner) {
  const none: { pack: Pack | null; earlier?: readonly Pack[] } = { pack: null };
  const { pack, earlier = [] } = server.part(learner, 'dailyClaim', () => none);
  const packs = pack ? [...earlier, pack] : earlier;
  return packs.flatMap(({ day, cards }) => cards.map((card) => ({ ...card, day })));
}

/** Whatever the clock of the device was, it was that day. */
const isSurelyOn = (day: Time, time: Time): boolean =>
  Math.abs(time - (day + 12 * hour)) < 6 * hour;

/** The server was right to refuse an answer to a card that is settled, or whose day was over. */
async function letGo(scene: Scene): Promise<void> {
  const { world, window } = scene;
  const learner = world.learners.find(({ id }) => id === window.learnerId);
  if (!learner) return;
  const cards = cardsOf(world, learner);
  await letRefusedGo(scene, 'dailyClaim.answer', (entry) => {
    const { cardId } = JSON.parse(entry.payload) as Card;
    const card = cards.find((one) => one.cardId === cardId);
    // An entry made 10 hours into the day is 2 hours from its noon and surely on it; one made at
    // 19 hours is 7 hours off, and so in doubt. An answer that was in time for a card still sealed
    // stays in the outbox.
    const isInTime = card && isSurelyOn(card.day, entry.createdAt) && !mayBeLate(scene, entry);
    if (isInTime && card.status === 'sealed') return false;
    forgetOne(scene, dailyCard, String(cardId));
    return true;
  });
  // Once a card has left the packs, its wrong attempts are missing from `found` as well, so a deed
  // for it can no longer be confirmed, whatever its state was.
  const isGone = (mark: string) => cards.every(({ cardId }) => String(cardId) !== mark);
  for (const one of world.done) {
    if (one.work === dailyCard && one.learnerId === learner.id && isGone(one.mark)) {
      one.is = 'unsure';
    }
  }
}
