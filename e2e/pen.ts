import type { CDPSession, Locator, Page } from '@playwright/test';

import { strokesOf } from '../scripts/strokes/strokes-of.ts';

type Place = readonly [x: number, y: number];

/** Writes on the paper that is shown, along the middle lines of a character's strokes. */
export class Pen {
  private constructor(
    private readonly page: Page,
    private readonly lines: readonly (readonly Place[])[],
  ) {}

  static async over(page: Page, paper: Locator, character: string): Promise<Pen> {
    await paper.hover(); // the page may still be on its way in
    const box = await paper.boundingBox();
    const strokes = strokesOf(character);
    if (!box || !strokes) throw new Error(`There is no paper for ${character}.`);
    const unit = (box.width * 0.86) / 1024;
    const toPage = ([x, y]: Place): Place => [
      box.x + box.width * 0.07 + x * unit,
      box.y + box.height * 0.93 - (y + 124) * unit,
    ];
    return new Pen(
      page,
      strokes.medians.map((line) => line.map(toPage)),
    );
  }

  stroke(index: number): readonly Place[] {
    return this.lines[index] ?? [];
  }

  /** With the mouse, which need not stay on the paper. */
  async write(line: readonly Place[]): Promise<void> {
    const [first = [0, 0], ...rest] = line;
    await this.page.mouse.move(...first);
    await this.page.mouse.down();
    for (const place of rest) await this.page.mouse.move(...place, { steps: 3 });
    await this.page.mouse.up();
  }

  async writeAll(): Promise<void> {
    for (const line of this.lines) await this.write(line);
  }
}

/** Puts fingers on the screen, moves them and takes them away: those that are given are the ones there. */
export const touch = (
  client: CDPSession,
  type: 'touchStart' | 'touchMove' | 'touchEnd',
  ...fingers: readonly Place[]
) => {
  const touchPoints = fingers.map(([x, y], id) => ({ x, y, id }));
  return client.send('Input.dispatchTouchEvent', { type, touchPoints });
};
