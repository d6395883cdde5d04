import { vi } from 'vitest';

import { strokesOf } from '../../../scripts/strokes/strokes-of';
import type { openScreen } from '../../app/open-screen';
import type { TestLearner } from '../../core/account/test-learner';
import { glyphScale, toPixels, type GridPoint } from '../../core/design/painters/glyph';
import { parseStrokeData } from '../../core/strokes/parse-strokes';
import { StrokeDataMissing, strokeSourceProvider } from '../../core/strokes/stroke-source';

type Screen = Awaited<ReturnType<typeof openScreen>>;
type Line = readonly GridPoint[];

const side = 300;

/** Lets the device know how characters are written, as the built application does. */
export const knowStrokes = (learner: TestLearner) =>
  vi
    .spyOn(learner.container.read(strokeSourceProvider), 'load')
    .mockImplementation(async (character) => {
      const known = strokesOf(character);
      return known ? parseStrokeData(character, known) : new StrokeDataMissing({});
    });

/** The strokes of a character, as they are written. */
export const linesOf = (character: string): readonly Line[] => strokesOf(character)?.medians ?? [];

/** Draws these lines on the paper that is shown. */
export async function draw(screen: Screen, ...lines: readonly Line[]): Promise<void> {
  for (const line of lines) {
    const paper = screen.find('application', /^Writing area/);
    paper.getBoundingClientRect = () => new DOMRect(0, 0, side, side);
    const move = (type: string, point: GridPoint = [0, 0]) => {
      const [clientX, clientY] = toPixels(glyphScale(side, 0.07), point);
      const place = { bubbles: true, pointerId: 1, clientX, clientY };
      paper.dispatchEvent(new PointerEvent(type, place));
    };
    move('pointerdown', line[0]);
    for (const point of line) move('pointermove', point);
    move('pointerup', line.at(-1));
    await screen.pass();
  }
}
