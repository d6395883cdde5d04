import { useState } from 'react';

import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useListen, useWatch } from '../../../core/state/react';
import { learnControllerProvider, type LearnState } from './learn-controller';
import { buildPathNodes, findActiveNodeIndex, placeOfNode } from './path-nodes';

/** Opens the lesson where the learner goes on. Pressed before that is known, it waits, and says so. */
export function useNextLesson(): { readonly isAwaited: boolean; readonly open: () => void } {
  const router = useRouter();
  const place = useWatch(learnControllerProvider, nextPlace);
  const [isAwaited, setAwaited] = useState(false);
  const openOrWait = (known: string | null) => {
    setAwaited(known === null);
    if (known !== null) router.go(known);
  };
  useListen(learnControllerProvider, (known) => isAwaited && openOrWait(known), nextPlace);
  return { isAwaited, open: () => openOrWait(place) };
}

/** The path where no lesson can be found. Null as long as nothing has been heard of it. */
function nextPlace(state: LearnState | null): string | null {
  const path = state?.overview?.path;
  const nodes = path ? buildPathNodes(path) : [];
  const next = path && nodes[findActiveNodeIndex(nodes, path)];
  // The clock of an exam runs from its first page on.
  return next && next.kind !== 'exam' ? placeOfNode(next) : state && to('/learn');
}
