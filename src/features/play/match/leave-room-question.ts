import { useAsk } from '../../../core/design/overlay/ask';
import { both, useText } from '../../../core/text/language';
import type { MatchState } from '../live/match-state';

/** Asked before the learner leaves a waiting room. Friends' rooms may be left as often as one likes. */
export function useLeaveRoomQuestion(): (room: MatchState) => Promise<boolean> {
  const t = useText();
  const ask = useAsk();
  return ({ inviteCode }) =>
    ask({
      title: t('Leave the waiting room?', 'Keluar dari ruang tunggu?'),
      ...(inviteCode === null && { body: t(leavingPenalty) }),
      no: t('Stay', 'Tetap di sini'),
      yes: t('Leave', 'Keluar'),
      betterNot: true,
    });
}

export const leavingPenalty = both(
  "Leave the waiting room 3 times in 10 minutes and you can't queue for 2 minutes.",
  'Kalau meninggalkan ruang tunggu 3 kali dalam 10 menit, kamu tidak bisa mencari lawan selama 2 menit.',
);
