/*
 * Draws three help pictures as plain data: a bar for each grade, boxes with arrows for the stages
 * of a card, and a rising line through four reviews. The primitives are put together once, when
 * the module loads, from small tables and a box helper that are spread into each list. Words
 * passed to label are mostly keys, whose texts are looked up below the diagram's own segment.
 * Coordinates are fixed numbers with y growing downwards.
 */
import { arrow, circle, label, path, rect, type HelpDiagram, type Point } from './diagram';
import type { DiagramInk } from './diagram-ink';

/**
 * Key, bar height and ink. Bars stand on y = 140, so the 118 of 'easy' reaches up to y = 22.
 */
const grades: readonly (readonly [string, number, DiagramInk])[] = [
  ['again', 26, 'danger'],
  ['hard', 58, 'warn'],
  ['good', 96, 'accent'],
  ['easy', 118, 'ok'],
];

/** The higher the bar, the later a card comes back. */
export const gradeOutcomes: HelpDiagram = {
  height: 170,
  primitives: [
    path(
      [
        [20, 140],
        [308, 140],
      ],
      'line',
      2,
    ),
    ...grades.flatMap(([grade, height, ink], index) => {
      // Bars start 72 apart and are 46 wide, which leaves gaps of 26; the last runs from 250 to
      // 296, inside the base line.
      const x = 34 + 72 * index;
      return [
        rect([x, 140 - height, 46, height], 6, ink),
        label(grade, [x + 23, 158], 9, 'ink', { bold: true, room: 66 }),
      ];
    }),
    label('far', [18, 14], 8, 'inkMuted', { anchor: 'start' }),
    label('soon', [18, 106], 8, 'inkMuted', { anchor: 'start', room: 80 }),
  ],
};

/**
 * The arrows below don't follow these boxes: 'learning' at x = 120 ends at 192, where its arrow to
 * 'review' begins. Whoever moves a box has to move its arrows too.
 */
const state = (key: string, x: number, y: number) => [
  rect([x, y, 72, 34], 8, 'raised', { stroke: 'accent' }),
  label(key, [x + 36, y + 21], 10, 'ink', { bold: true, room: 64 }),
];

/** The stages of a card and what moves it between them. */
export const srsStateMachine: HelpDiagram = {
  height: 170,
  primitives: [
    ...state('new', 10, 20),
    ...state('learning', 120, 20),
    ...state('review', 238, 20),
    ...state('relearning', 120, 118),
    arrow(
      [
        [82, 37],
        [118, 37],
      ],
      'inkMuted',
    ),
    arrow(
      [
        [192, 37],
        [236, 37],
      ],
      'inkMuted',
    ),
    arrow(
      [
        [274, 54],
        [180, 118],
      ],
      'danger',
    ),
    arrow(
      [
        [192, 135],
        [292, 135],
        [292, 60],
      ],
      'accent',
    ),
    label('again', [190, 88], 8, 'danger', { anchor: 'end', room: 60 }),
    label('good', [242, 130], 8, 'accent', { room: 60 }),
  ],
};

/**
 * Later reviews have a smaller y, which makes the line rise.
 */
const reviews: readonly (readonly [string, Point])[] = [
  ['day1', [90, 138]],
  ['day3', [155, 108]],
  ['week', [225, 70]],
  ['mature', [300, 36]],
];

/**
 * The 'mature' label is anchored by its end because its point at x = 300 lies close to the right
 * end of the axis at 308.
 */
export const srsIntervalCurve: HelpDiagram = {
  height: 188,
  primitives: [
    path(
      [
        [30, 18],
        [30, 150],
        [308, 150],
      ],
      'line',
      2,
    ),
    path([[30, 146], ...reviews.map(([, point]) => point)], 'accent', 3),
    ...reviews.flatMap(([key, [x, y]]) => [
      circle([x, y], 5, { fill: 'accent' }),
      key === 'mature'
        ? label(key, [316, 172], 9, 'inkMuted', { anchor: 'end', room: 62 })
        : label(key, [x, 172], 9, 'inkMuted'),
    ]),
  ],
};
