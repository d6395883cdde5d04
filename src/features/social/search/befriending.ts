import { runCommand } from '../../../core/design/overlay/command';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { ApiFailure, Result } from '../../../core/network/failure';
import type { Scope } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { friendGraphRevisionProvider } from '../friends/friend-lists';
import type { Person } from '../person';
import { socialRepositoryProvider, type SendOutcome } from '../social-repository';

export type Acquaintance = Pick<Person, 'id' | 'displayName'>;

export const befriendCommand = ({ id }: Acquaintance) => `befriend:${id}`;

/** Asks somebody to be a friend, and says how it went. Null while they are being asked already. */
export async function sendFriendRequest(
  ref: Scope,
  person: Acquaintance,
): Promise<Result<SendOutcome> | null> {
  const { id, displayName: name } = person;
  const answer = await runCommand(ref, befriendCommand(person), {
    send: () => ref.read(socialRepositoryProvider).postFriendRequest(id),
    failed: (failure) => friendRequestFailureText(failure, name),
  });
  if (answer?.is === 'Ok') {
    ref.control(friendGraphRevisionProvider).bumpFriendGraph();
    ref.control(noticeProvider).show({ text: outcomeText(answer.value, name) });
  }
  return answer;
}

const outcomeText = (outcome: SendOutcome, name: string): Both =>
  outcome === 'sent'
    ? both(`Request sent to ${name}`, `Permintaan terkirim ke ${name}`)
    : both(
        `${name} had already asked you, so you're friends now`,
        `Kalian langsung berteman karena ${name} sudah meminta lebih dulu`,
      );

function friendRequestFailureText(failure: ApiFailure, name: string): Both {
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
