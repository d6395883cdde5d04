import type { FaceVariants } from '../rig';
import { fillShape, ovalPath, strokeShape } from '../shapes';
import { deepPlumage, ink, orange, paper, white, wood } from './colors';

/** Held at the right wing. */
export const prop: FaceVariants = {
  neutral: [],
  book: [
    fillShape('M56.4,59L64,57.4L64,65.8L56.4,67.4Z', ink),
    fillShape('M71.6,59L64,57.4L64,65.8L71.6,67.4Z', ink),
    fillShape('M57.4,59.6L64,58.2L64,65L57.4,66.4Z', paper),
    fillShape('M70.6,59.6L64,58.2L64,65L70.6,66.4Z', paper),
    strokeShape(
      'M59.4,61.4L62.4,60.8M59.4,63.4L62.4,62.8M65.6,60.8L68.6,61.4M65.6,62.8L68.6,63.4',
      deepPlumage,
      0.7,
      { opacity: 0.6, cap: 'round' },
    ),
  ],
  magnifier: [
    fillShape(ovalPath([74, 61], 8.8), white, { opacity: 0.25 }),
    strokeShape(ovalPath([74, 61], 8.8), ink, 1.7),
    strokeShape('M77.2,64.2L81,68', ink, 2.4, { cap: 'round' }),
    strokeShape('M71.6,59.4A3,3 0 0 1 73.4,57.8', white, 1, { opacity: 0.8, cap: 'round' }),
  ],
  pencil: [
    fillShape(
      'M64.89,58.15L66.11,57.12A-23.51,59.23 0 0 1 67.24,57.22L73.28,64.42A-23.51,59.23 0 0 1 73.18,65.55L71.96,66.58A-23.51,59.23 0 0 1 70.83,66.48L64.79,59.28A-23.51,59.23 0 0 1 64.89,58.15Z',
      orange,
    ),
    fillShape('M71.35,67.09L74.89,68.82L73.8,65.04Z', wood),
    fillShape('M73.37,67.87L74.89,68.82L74.21,67.17Z', ink),
    fillShape(
      'M64.89,58.15L66.11,57.12A-23.51,59.23 0 0 1 67.24,57.22L67.37,57.38A-23.51,59.23 0 0 1 67.27,58.5L66.04,59.53A-23.51,59.23 0 0 1 64.92,59.43L64.79,59.28A-23.51,59.23 0 0 1 64.89,58.15Z',
      ink,
    ),
  ],
};
