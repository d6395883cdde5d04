/*
 * Checks that a value declared through `provider` starts anew, controller included, when the
 * account changes, and survives a refresh of the same account. `Notes` counts in a private field
 * beside its state, so a controller carried over would write '2 of Budi' instead of '1 of Budi'.
 * `letter` tests the same for a state that a build reads back through `ref.state`.
 */
import { expect, test } from 'vitest';

import { controller, Notifier } from '../state/notifier';
import { provider } from './provider';
import { budi, TestDevice } from './test-device';

class Notes extends Notifier<readonly string[]> {
  private written = 0;

  build(): readonly string[] {
    return [];
  }

  write(text: string): void {
    this.state = [...this.state, `${++this.written} ${text}`];
  }

  async writeLater(text: string, ready: Promise<void>): Promise<void> {
    await ready;
    this.write(text);
  }
}

test('the next learner finds nothing of the last, though no build has asked who it is for', async () => {
  const app = await new TestDevice().open();
  const { container } = app;
  const notes = provider(
    'notes',
    controller(() => new Notes()),
  );
  let writer = 'of Dewi';
  const letter = provider('letter', (ref) => ref.state ?? writer); // goes on with what was there
  await app.signIn();
  container.control(notes).write('of Dewi');
  expect([container.read(notes), container.read(letter)]).toEqual([['1 of Dewi'], 'of Dewi']);
  let setReady = () => {};
  const late = container
    .control(notes)
    .writeLater('late', new Promise((done) => (setReady = done)));
  writer = 'of Budi';
  await app.signIn(budi);
  container.control(notes).write('of Budi');
  // The first learner's controller writes only now, after the switch; its text must not turn up in
  // the second learner's list.
  setReady();
  await late;
  expect([container.read(notes), container.read(letter)]).toEqual([['1 of Budi'], 'of Budi']);
  await app.session.refreshSession(true);
  expect(container.read(notes)).toEqual(['1 of Budi']);
});
