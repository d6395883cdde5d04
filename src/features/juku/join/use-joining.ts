import { useState } from 'react';

import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { ApiFailure, Result } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useStillInFront } from '../../../core/router/page-in-front';
import { useScope } from '../../../core/state/react';
import { both } from '../../../core/text/language';
import { readCurrentClassRef, type CurrentClassRef, type JoinResult } from '../data/joining';
import { jukuRepositoryProvider, type JukuRepository } from '../data/juku-repository';
import { jukuEntryProvider } from '../data/readings';
import { classroomErrorCodeOf, type ClassroomErrorCode } from '../data/refusal';

export interface Joining {
  readonly isBusy: boolean;
  /** The class that is in the way of another. */
  readonly currentClass: CurrentClassRef | null;
  readonly refusal: ClassroomErrorCode | null;
  readonly join: () => Promise<void>;
  /** What was in the way is gone. */
  readonly forgetRefusal: () => void;
}

/** Joins a class in one of two ways, and goes there; or says which class is in the way. */
export function useJoining(
  name: string,
  send: (juku: JukuRepository) => Promise<Result<JoinResult | null>>,
): Joining {
  const scope = useScope();
  const router = useRouter();
  const isStillHere = useStillInFront();
  const [failure, setFailure] = useState<ApiFailure | null>(null);
  const join = async () => {
    setFailure(null);
    const answer = await runCommand(scope, name, {
      send: () => send(scope.read(jukuRepositoryProvider)),
    });
    if (answer?.is === 'Err') setFailure(answer.failure);
    if (answer?.is !== 'Ok') return;
    void scope.control(jukuEntryProvider).refresh();
    const { value: joined } = answer;
    if (!joined) return;
    const { classroomId: classId, status } = joined;
    const isIn = status === 'active';
    if (!isIn) scope.control(noticeProvider).show({ text: requestSent });
    if (isStillHere()) router.go(isIn ? to('/juku/:classId', { classId }) : to('/juku'));
  };
  const refusal = failure && classroomErrorCodeOf(failure);
  return {
    isBusy: useIsBusy(name),
    currentClass: failure && classInTheWay(failure),
    refusal,
    join,
    forgetRefusal: () => setFailure(null),
  };
}

const requestSent = both(
  "Request sent, and you'll be notified if it's approved",
  'Permintaan terkirim, notifikasi menyusul kalau Sensei menyetujuinya',
);

function classInTheWay(failure: ApiFailure): CurrentClassRef | null {
  if (failure.is !== 'conflict' || classroomErrorCodeOf(failure) !== 'alreadyEnrolled') return null;
  return readCurrentClassRef(failure.meta && Object.fromEntries(failure.meta));
}
