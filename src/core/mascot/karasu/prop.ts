import type { FaceVariants } from '../rig';
import { fillShape, ovalPath, strokeShape } from '../shapes';
import { deepPlumage, ink, orange, paper, white, wood } from './colors';

/** Held at the right wing. */
export const prop: FaceVariants = {
  neutral: [],
  book: [
    fillShape('M56.4 59l7.6-1.6 0 8.4-7.6 1.6z', ink),
    fillShape('M71.6 59l-7.6-1.6 0 8.4 7.6 1.6z', ink),
    fillShape('M57.4 59.6l6.6-1.4 0 6.8-6.6 1.4z', paper),
    fillShape('M70.6 59.6l-6.6-1.4 0 6.8 6.6 1.4z', paper),
    strokeShape('M59.4 61.4l3-.6m-3 2.6l3-.6m3.2-2l3 .6m-3 1.4l3 .6', deepPlumage, 0.7, {
      opacity: 0.6,
      cap: 'round',
    }),
  ],
  magnifier: [
    fillShape(ovalPath([74, 61], 8.8), white, { opacity: 0.25 }),
    strokeShape(ovalPath([74, 61], 8.8), ink, 1.7),
    strokeShape('M77.2 64.2l3.8 3.8', ink, 2.4, { cap: 'round' }),
    strokeShape('M71.6,59.4A3,3 0 0 1 73.4,57.8', white, 1, { opacity: 0.8, cap: 'round' }),
  ],
  pencil: [
    fillShape(
      'M64.89,58.15L66.11,57.12A-23.51,59.23 0 0 1 67.24,57.22L73.28,64.42A-23.51,59.23 0 0 1 73.18,65.55L71.96,66.58A-23.51,59.23 0 0 1 70.83,66.48L64.79,59.28A-23.51,59.23 0 0 1 64.89,58.15Z',
      orange,
    ),
    fillShape('M71.4 67.1l3.5 1.7-1.1-3.8z', wood),
    fillShape('M73.4 67.9l1.5.9-.7-1.6z', ink),
    fillShape(
      'M64.89,58.15L66.11,57.12A-23.51,59.23 0 0 1 67.24,57.22L67.37,57.38A-23.51,59.23 0 0 1 67.27,58.5L66.04,59.53A-23.51,59.23 0 0 1 64.92,59.43L64.79,59.28A-23.51,59.23 0 0 1 64.89,58.15Z',
      ink,
    ),
  ],
};
