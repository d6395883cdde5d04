import './base.css';
import { useRef } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { useEndInSight } from './end-in-sight';

interface Sizes {
  readonly messages: number;
  /** Of the box, with and without a keyboard (px). */
  readonly height?: number;
  readonly isCovered?: boolean;
}

function Conversation({ messages, height = 400, isCovered = false }: Sizes) {
  const box = useRef<HTMLDivElement>(null);
  useEndInSight(box, messages);
  return (
    <div style={{ display: isCovered ? 'none' : 'block' }}>
      <div ref={box} data-testid="box" style={{ height, overflow: 'auto' }}>
        <div>
          <p data-testid="picture" />
          {Array.from({ length: messages }, (_, at) => (
            <article key={at} style={{ height: 100 }}>{`Message ${at + 1}`}</article>
          ))}
          <p data-testid="note" />
        </div>
      </div>
    </div>
  );
}

async function open(sizes: Sizes) {
  const shown = await render(<Conversation {...sizes} />);
  const box = page.getByTestId('box').element();
  return {
    box,
    become: (next: Sizes) => shown.rerender(<Conversation {...next} />),
    grow: (part: string, height: number) => {
      (page.getByTestId(part).element() as HTMLElement).style.height = `${height}px`;
    },
    belowEdge: () => Math.round(box.scrollHeight - box.scrollTop - box.clientHeight),
  };
}

const settled = async () => {
  for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
};

test('the newest message stays in sight, whatever grows', async () => {
  const { become, grow, belowEdge } = await open({ messages: 9 });
  grow('note', 70); // before the browser has told of the first scroll
  await settled();
  expect(belowEdge()).toBe(0);
  for (const [part, height] of [
    ['picture', 300],
    ['note', 150],
    ['picture', 0],
  ] as const) {
    grow(part, height);
    await settled();
    expect(belowEdge()).toBe(0);
  }
  for (const next of [
    { messages: 9, height: 150 },
    { messages: 9, height: 500 },
    { messages: 10, height: 500 },
    { messages: 10, isCovered: true },
    { messages: 10 },
  ]) {
    await become(next);
    await settled();
    expect(belowEdge()).toBe(0);
  }
});

test('who has scrolled back reads on there, until there is a new message', async () => {
  const { box, become, grow, belowEdge } = await open({ messages: 9 });
  await settled();
  box.scrollTop = 200;
  await settled();
  grow('note', 90);
  await settled();
  expect(box.scrollTop).toBe(200);
  const below = belowEdge();
  for (const height of [150, 390, 400]) {
    await become({ messages: 9, height });
    await settled();
    expect(belowEdge()).toBe(below);
  }
  await become({ messages: 10 });
  await settled();
  expect(belowEdge()).toBe(0);
});
