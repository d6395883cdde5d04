/*
 * Draws the diagrams about accounts and daily habits: guest against user, a frozen streak and the
 * study loop. Small helpers return the parts of one panel, day or step, and the diagrams spread
 * them into their list. Since later shapes cover earlier ones, connecting lines and rings come
 * first.
 */
import { arrow, circle, label, path, rect, type HelpDiagram } from './diagram';

/**
 * Centres the rows on x, with baselines at 69, 95 and 121 for three keys. The room of 138 leaves 5
 * units on each side of a panel 148 wide.
 */
const panel = (x: number, keys: readonly string[]) =>
  keys.map((key, row) => label(key, [x, 69 + 26 * row], 8, 'inkMuted', { room: 138 }));
const strong = { bold: true, room: 138 };

/** What a guest and a learner with an account keep. */
export const guestVsUser: HelpDiagram = {
  height: 202,
  primitives: [
    rect([4, 24, 148, 146], 10, 'sunken', { stroke: 'line', dashed: true }),
    label('guest', [78, 44], 10, 'ink', strong),
    ...panel(78, ['gRow1', 'gRow2', 'gRow3']),
    label('notSaved', [78, 152], 8, 'dangerOnSoft', strong),
    rect([168, 24, 148, 146], 10, 'raised', { stroke: 'accent' }),
    label('signedIn', [242, 44], 10, 'ink', strong),
    ...panel(242, ['uRow1', 'uRow2', 'uRow3']),
    label('saved', [242, 152], 8, 'okOnSoft', strong),
    arrow(
      [
        [154, 97],
        [166, 97],
      ],
      'accent',
    ),
    label('replay', [160, 190], 8, 'accent'),
  ],
};

/**
 * Counted from 0, so this is the fourth day. Its centre is 32 + 43 * 3 = 161, where the "bridged"
 * label stands too; move both together.
 */
const missed = 3;
const day = (index: number) => {
  const x = 32 + 43 * index;
  if (index === missed) {
    // The raised fill hides the line behind the day. Each offset is about 6 long and is drawn to
    // both sides of the centre, so three strokes make a star with six points.
    return [
      circle([x, 56], 13, { fill: 'raised', stroke: 'spark', dashed: true }),
      ...[
        [6, 0],
        [3, 5.2],
        [3, -5.2],
      ].map(([dx = 0, dy = 0]) =>
        path(
          [
            [x - dx, 56 - dy],
            [x + dx, 56 + dy],
          ],
          'spark',
        ),
      ),
    ];
  }
  // A kept day is a filled disc with a tick, drawn after the disc to stay visible.
  return [
    circle([x, 56], 13, { fill: 'spark', stroke: 'spark' }),
    path(
      [
        [x - 5, 56],
        [x - 1.5, 59.5],
        [x + 5.5, 52],
      ],
      'sparkOn',
      2,
    ),
  ];
};

/** A week with a missed day that a freeze bridges. */
export const streakFreeze: HelpDiagram = {
  height: 180,
  primitives: [
    path(
      [
        [24, 56],
        [296, 56],
      ],
      'spark',
      2,
    ),
    ...[0, 1, 2, 3, 4, 5, 6].flatMap(day),
    label('bridged', [161, 94], 8, 'sparkOnSoft', { bold: true }),
    label('automatic', [160, 118], 9, 'ink', { bold: true }),
    rect([16, 128, 288, 42], 8, 'raised', { stroke: 'line' }),
    label('earned', [160, 152], 8, 'inkMuted', { room: 272 }),
  ],
};

/**
 * A pill centred on x and y: its radius of 16 is half its height, and the text sits 3 lower to
 * look centred.
 */
const step = (key: string, x: number, y: number, isReward: boolean) => [
  rect([x - 42, y - 16, 84, 32], 16, isReward ? 'sparkSoft' : 'raised', {
    stroke: isReward ? 'spark' : 'line',
  }),
  label(key, [x, y + 3], 8, 'ink', { bold: true, room: 76 }),
];

/**
 * The ring reaches from y 23 to 107, so the study and goal pills, drawn later, cover its top and
 * bottom.
 */
export const xpStreakLoop: HelpDiagram = {
  height: 140,
  primitives: [
    circle([160, 65], 42, { stroke: 'line', dashed: true }),
    ...step('study', 160, 20, false),
    ...step('xp', 268, 65, true),
    ...step('goal', 160, 110, false),
    ...step('streak', 52, 65, true),
  ],
};
