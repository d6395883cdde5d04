import { vi } from 'vitest';

/** For tests: pictures are drawn only while the test lets time pass. */
export class HeldFrames {
  private waiting = new Map<number, FrameRequestCallback>();
  private last = 0;
  private now = 0;

  constructor() {
    vi.stubGlobal('requestAnimationFrame', (draw: FrameRequestCallback) => {
      this.waiting.set(++this.last, draw);
      return this.last;
    });
    vi.stubGlobal('cancelAnimationFrame', (frame: number) => this.waiting.delete(frame));
  }

  /** Draws sixty pictures a second. */
  pass(time: number): void {
    for (const end = this.now + time; this.now < end - 0.001;) {
      this.now += 1000 / 60;
      const due = [...this.waiting.values()];
      this.waiting.clear();
      for (const draw of due) draw(this.now);
    }
  }
}
