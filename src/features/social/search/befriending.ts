import { apiClientProvider } from '../../../core/account/api';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { SendOutcome } from '../../../core/models/social';
import type { ApiFailure, Result } from '../../../core/network/failure';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import { commands } from '../../../core/state/commands';
import type { Ref } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { friendGraphRevisionProvider } from '../friends/friend-lists';
import type { Person } from '../person';

export type Acquaintance = Pick<Person, 'id' | 'displayName'>;

export const befriendCommand = ({ id }: Acquaintance) => `befriend:${id}`;

/** Asks somebody to be a friend, and says how it went. Null while they are being asked already. */
export async function sendFriendRequest(
  ref: Pick<Ref, 'read' | 'control'>,
  person: Acquaintance,
): Promise<Result<SendOutcome> | null> {
  const body = { receiverId: person.id };
  const send = () =>
    ref.read(apiClientProvider).postJson('/api/friends/request', readSendOutcome, body);
  const answer = await ref.control(commands).run(befriendCommand(person), { send });
  if (!answer) return null;
  if (answer.is === 'Ok') ref.control(friendGraphRevisionProvider).bumpFriendGraph();
  const text =
    answer.is === 'Ok'
      ? outcomeText(answer.value, person.displayName)
      : friendRequestFailureText(answer.failure, person.displayName);
  ref.control(noticeProvider).show({ text });
  return answer;
}

/** Whoever had asked the learner before is a friend at once. */
const readSendOutcome = (data: unknown): SendOutcome =>
  isTrue(mapOrEmpty(data).autoAccepted) ? 'autoAccepted' : 'sent';

const outcomeText = (outcome: SendOutcome, name: string): Both =>
  outcome === 'sent'
    ? both(`Request sent to ${name}`, `Permintaan terkirim ke ${name}`)
    : both(
        `${name} had already asked you, so you're friends now`,
        `Kalian langsung berteman karena ${name} sudah meminta lebih dulu`,
      );

export function friendRequestFailureText(failure: ApiFailure, name: string): Both {
  if (failure.is === 'forbidden') {
    return both(`A request to ${name} can't be sent.`, `Permintaan ke ${name} tidak bisa dikirim.`);
  }
  if (failure.is !== 'conflict') {
    return both(
      "The request didn't go through. Try again in a moment.",
      'Permintaan belum terkirim. Coba beberapa saat lagi.',
    );
  }
  return failure.code === 'ALREADY_FRIENDS'
    ? both(`You're already friends with ${name}`, `Kamu sudah berteman dengan ${name}`)
    : both(
        `A request to ${name} is already waiting`,
        `Permintaan ke ${name} sudah menunggu jawaban`,
      );
}
