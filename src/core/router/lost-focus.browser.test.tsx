import { useRef, useState } from 'react';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page as screen, userEvent } from 'vitest/browser';

import { useLostFocus } from './lost-focus';

/** Requests that vanish when they are accepted, below a field. */
function Requests() {
  const page = useRef<HTMLDivElement>(null);
  const follow = useLostFocus(page, true);
  const [names, keep] = useState(['Ani', 'Budi', 'Citra']);
  return (
    <div ref={page} onFocus={follow} onBlur={follow}>
      <h1>Friends</h1>
      <input aria-label="Search" />
      <h2>Waiting</h2>
      <ul>
        {names.map((name) => (
          <li key={name}>
            <button type="button" onClick={() => keep(names.filter((other) => other !== name))}>
              {name}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}

/** Two exercises: one goes on to its next question, one ends with a result far above its button. */
function Exercises() {
  const page = useRef<HTMLDivElement>(null);
  const follow = useLostFocus(page, true);
  const [question, ask] = useState(1);
  const [isJudged, judge] = useState(false);
  return (
    <div ref={page} onFocus={follow} onBlur={follow}>
      <h1>Reading</h1>
      {isJudged ? (
        <div>
          <h2>7 of 8 words</h2>
        </div>
      ) : (
        <textarea />
      )}
      <section>
        <h2>Questions</h2>
        <button key={question} type="button" onClick={() => ask(question + 1)}>
          Next
        </button>
      </section>
      {!isJudged && (
        <button type="button" onClick={() => judge(true)}>
          Check
        </button>
      )}
    </div>
  );
}

/** A list with pages, and a button that can be pressed once. */
function Pages() {
  const page = useRef<HTMLDivElement>(null);
  const follow = useLostFocus(page, true);
  const [shown, turnTo] = useState(1);
  const [isDone, finish] = useState(false);
  return (
    <div ref={page} onFocus={follow} onBlur={follow}>
      <h1>News</h1>
      <p>
        <button type="button" disabled={shown === 1} onClick={() => turnTo(1)}>
          Previous
        </button>
        <button type="button" disabled={shown === 2} onClick={() => turnTo(2)}>
          Next
        </button>
      </p>
      <h2>All of them</h2>
      <p>
        <button type="button" disabled={isDone} onClick={() => finish(true)}>
          Mark as read
        </button>
      </p>
    </div>
  );
}

/** A long form, which gives way to what has come of it. */
function Form() {
  const page = useRef<HTMLDivElement>(null);
  const follow = useLostFocus(page, true);
  const [isSent, send] = useState(false);
  const tall = { height: 500 };
  return (
    <div
      ref={page}
      onFocus={follow}
      onBlur={follow}
      data-testid="page"
      style={{ height: 200, overflow: 'auto' }}
    >
      {isSent ? (
        <main>
          <h1>It is closed</h1>
          <p style={tall}>Why it is.</p>
        </main>
      ) : (
        <form>
          <h1>Sign in</h1>
          <p style={tall}>What to write.</p>
          <button type="button" onClick={() => send(true)}>
            Send
          </button>
        </form>
      )}
    </div>
  );
}

/** A friend who goes once a question over the page is answered, which then takes a moment to leave. */
function Question() {
  const page = useRef<HTMLDivElement>(null);
  const question = useRef<HTMLDialogElement>(null);
  const follow = useLostFocus(page, true);
  const [isThere, keep] = useState(true);
  const answer = () => {
    keep(false);
    setTimeout(() => question.current?.close(), 100);
  };
  return (
    <>
      <div ref={page} onFocus={follow} onBlur={follow}>
        <h1>Friends</h1>
        {isThere && (
          <button type="button" onClick={() => question.current?.showModal()}>
            Remove Ani
          </button>
        )}
      </div>
      <dialog ref={question}>
        <button type="button" onClick={answer}>
          Yes
        </button>
      </dialog>
    </>
  );
}

const focused = () => expect.poll(() => document.activeElement?.textContent);

test('who accepts one request after the other by keyboard never loses their place', async () => {
  await render(<Requests />);
  screen.getByRole('button', { name: 'Budi' }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Citra');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Ani');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Waiting');
});

test('who says yes to a question goes on where it was asked, also when its button has gone', async () => {
  await render(<Question />);
  screen.getByRole('button', { name: 'Remove Ani' }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Yes');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Friends');
});

test.each([
  ['Next', 'Questions'],
  ['Check', '7 of 8 words'],
])('who presses %s by keyboard goes on at "%s"', async (name, title) => {
  await render(<Exercises />);
  screen.getByRole('button', { name }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe(title);
});

test('who presses a button by keyboard that then rests goes on beside it, else at the title above', async () => {
  await render(<Pages />);
  screen.getByRole('button', { name: 'Next' }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Previous');
  await userEvent.keyboard('{Enter}');
  await focused().toBe('Next');
  screen.getByRole('button', { name: 'Mark as read' }).element().focus();
  await userEvent.keyboard('{Enter}');
  await focused().toBe('All of them');
});

test('what comes in place of a long page is seen from its title', async () => {
  await render(<Form />);
  await screen.getByRole('button', { name: 'Send' }).click();
  await focused().toBe('It is closed');
  expect(screen.getByTestId('page').element().scrollTop).toBe(0);
});
