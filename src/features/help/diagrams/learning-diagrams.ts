/*
 * Draws the diagrams about what is learned: the kana, the path through units and the JLPT levels.
 * Each repeats one part at computed places, so a change of step or size moves a whole row or
 * stack.
 */
import { circle, label, path, rect, type DiagramPrimitive, type HelpDiagram } from './diagram';

/**
 * Boxes 23 wide stand 27 apart, so ten of them run from 26 to 292. Each character is centred 11.5
 * into its box, and its "~" keeps it from being looked up.
 */
const kanaRow = (key: string, top: number, kana: string): readonly DiagramPrimitive[] => [
  label(key, [26, top - 6], 8, 'inkMuted', { anchor: 'start' }),
  ...kana
    .split(' ')
    .flatMap((character, index) => [
      rect([26 + 27 * index, top, 23, 23], 5, 'raised', { stroke: 'line', strokeWidth: 1 }),
      label(`~${character}`, [37.5 + 27 * index, top + 17], 13, 'ink', { japanese: true }),
    ]),
];

export const kanaGrid: HelpDiagram = {
  height: 104,
  primitives: [
    ...kanaRow('hiragana', 20, 'あ い う え お か き く け こ'),
    ...kanaRow('katakana', 70, 'ア イ ウ エ オ カ キ ク ケ コ'),
  ],
};

/**
 * Counts from 1: units 1, 2 and 3 stand at x 70, 160 and 250. Their lines start at 160,38, the
 * foot of the track box, and the first unit is marked as current.
 */
const unit = (number: number): readonly DiagramPrimitive[] => {
  const x = 90 * number - 20;
  const isCurrent = number === 1;
  return [
    path(
      [
        [160, 38],
        [x, 62],
      ],
      'line',
    ),
    rect([x - 30, 62, 60, 24], 8, 'raised', { stroke: 'line' }),
    label('unit', [x, 78], 8, 'ink', { suffix: ` ${number}`, room: 52 }),
    path(
      [
        [x, 86],
        [x, 104],
      ],
      'line',
    ),
    circle(
      [x, 114],
      9,
      isCurrent
        ? { fill: 'sparkSoft', stroke: 'spark' }
        : { fill: 'sunken', stroke: 'line', dashed: true },
    ),
  ];
};

/** Lessons in units, units in a track. */
export const learnPathMap: HelpDiagram = {
  height: 150,
  primitives: [
    rect([118, 12, 84, 26], 13, 'accentSoft', { stroke: 'accent' }),
    label('track', [160, 29], 9, 'ink', { bold: true, room: 76 }),
    ...[1, 2, 3].flatMap(unit),
    label('lesson', [70, 140], 8, 'inkMuted', { room: 90 }),
    label('exam', [250, 140], 8, 'inkMuted', { room: 90 }),
  ],
};

/**
 * The order builds the pyramid from its foot upwards.
 */
const levels = ['N5', 'N4', 'N3', 'N2', 'N1'] as const;

/** The easiest at the wide foot. */
export const jlptPyramid: HelpDiagram = {
  height: 204,
  primitives: [
    ...levels.flatMap((level, index) => {
      // N5 gets half 120 and top 158, N1 half 32 and top 38. Steps of 30 with bars 26 high leave
      // gaps of 4.
      const [half, top] = [120 - 22 * index, 158 - 30 * index];
      // The const assertion keeps the exact name, such as "jlptN5", which the ink type demands.
      const ink = `jlpt${level}` as const;
      return [
        rect([150 - half, top, 2 * half, 26], 4, ink, { fillOpacity: 0.22, stroke: ink }),
        label(`~${level}`, [150, top + 17], 11, 'ink', { bold: true }),
      ];
    }),
    label('easiest', [150, 198], 9, 'inkMuted'),
    label('hardest', [150, 20], 9, 'inkMuted'),
  ],
};
