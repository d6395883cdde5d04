/*
 * Stands in for a canvas with a proxy that logs each call and assignment in order, numbers rounded
 * to hundredths.
 */
import type { Canvas } from './painter';

/** For tests: writes down what a painter does, as `translate(10,20)` or `fillStyle=red`. */
export function recordedCanvas(): { readonly canvas: Canvas; readonly steps: string[] } {
  const steps: string[] = [];
  const round = (value: unknown) =>
    typeof value === 'number' ? String(Math.round(value * 100) / 100 + 0) : String(value);
  const canvas = new Proxy({} as Canvas, {
    get:
      (_, name) =>
      (...given: unknown[]) =>
        void steps.push(`${String(name)}(${given.map(round).join()})`),
    // The trap must return true or the assignment throws in strict code; the new length is at
    // least 1.
    set: (_, name, value) => steps.push(`${String(name)}=${round(value)}`) > 0,
  });
  return { canvas, steps };
}
