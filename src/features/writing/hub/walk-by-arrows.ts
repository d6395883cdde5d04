import type { KeyboardEvent } from 'react';

const ways: { readonly [key: string]: readonly [x: number, y: number] | undefined } = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Moves the focus from one button of a chart to the next that is seen in that direction, over gaps too. */
export function walkByArrows(event: KeyboardEvent<HTMLElement>): void {
  const way = ways[event.key];
  if (!way) return;
  event.preventDefault();
  const [x, y] = way;
  const here = (event.target as Element).getBoundingClientRect();
  const ahead = [...event.currentTarget.querySelectorAll('button')].flatMap((button) => {
    const { left, top } = button.getBoundingClientRect();
    const [right, down] = [left - here.left, top - here.top];
    const isInLine = Math.abs(x ? down : right) < 1;
    const distance = right * x + down * y;
    return isInLine && distance >= 1 ? [{ button, distance }] : [];
  });
  ahead.sort((one, other) => one.distance - other.distance)[0]?.button.focus();
}
