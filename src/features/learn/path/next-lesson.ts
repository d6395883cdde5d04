import { to } from '../../../core/places';
import { useWatch } from '../../../core/state/react';
import { learnControllerProvider } from './learn-controller';
import { buildPathNodes, findActiveNodeIndex, placeOfNode } from './path-nodes';

/** Where the learner goes on: the next lesson, and the path as long as that is not known. */
export function useNextLesson(): string {
  const path = useWatch(learnControllerProvider)?.overview?.path;
  const nodes = path ? buildPathNodes(path) : [];
  const next = path && nodes[findActiveNodeIndex(nodes, path)];
  return next ? placeOfNode(next) : to('/learn');
}
