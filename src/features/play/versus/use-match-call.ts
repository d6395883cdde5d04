import { useEffect } from 'react';

import { noticeProvider } from '../../../core/design/overlay/notices';
import { to } from '../../../core/places';
import { usePageShown, useRouter } from '../../../core/router/context';
import { useScope } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import type { QueueController, QueueState } from '../live/queue-controller';

/** Leads to the match that has been found. Who does something else meanwhile is told: a rival waits. */
export function useMatchCall({ isCalled, matchId }: QueueState, queue: QueueController): void {
  const router = useRouter();
  const scope = useScope();
  const isShown = usePageShown();
  useEffect(() => {
    if (!isCalled || !matchId) return undefined;
    const open = () => {
      queue.forgetCall();
      router.go(to('/play/versus/:matchId', { matchId }));
    };
    if (isShown) {
      open();
      return undefined;
    }
    const notice = {
      text: isReady,
      action: { label: play, run: open },
      edge: 'upper',
      stays: true,
    } as const;
    const notices = scope.control(noticeProvider);
    notices.show(notice);
    return () => {
      if (scope.read(noticeProvider) === notice) notices.dismiss();
    };
  }, [isCalled, isShown, matchId, queue, router, scope]);
}

const isReady = both('Your next match is ready!', 'Pertandinganmu sudah siap');
const play = both('Play your match now', 'Mulai pertandinganmu');
