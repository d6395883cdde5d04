import { expect, test } from 'vitest';

import { teacher } from '../../server/shared/learners';
import { dewi, rina } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { places } from '../core/places';
import { openScreen } from './open-screen';
import { frontOf, nameOf, reachable } from './test-page/read';
import type { OpenScreen } from './test-page/screen';
import { canBePressed, isResting, press } from './test-page/touch';

/** What these do cannot be seen here: they scroll, wait for other players, or have nothing to do yet. */
const unseen =
  /^(Section|Coming up|On the horizon|Jump to your spot|Quick Match|Bot Match|Custom Room|Join$|Clear all|Search a Japanese word)/;

/** What is chosen stays chosen, and the browser follows links by itself. */
const settled = '[aria-pressed=true], [aria-selected=true], [aria-checked=true], :checked, a';

/** So many are pressed of those that look the same and stand in the same place, as in a list. */
const most = 6;

/** A place, and what is pressed there one after the other. */
type Way = readonly [place: string, ...names: string[]];

/** Goes through the application and presses every button that was not met before. */
class Walk {
  dead: string[] = [];
  private email: string | null = null;
  private readonly met = new Map<string, Set<string>>();
  private learner!: TestLearner;
  private screen!: OpenScreen;

  async through(place: string, email: string | null): Promise<void> {
    this.dead = [];
    this.email = email;
    await this.enter();
    await this.visit([place]);
  }

  private async enter(): Promise<void> {
    const { email } = this;
    this.learner = await (email ? TestLearner.signedIn(email) : TestLearner.begin());
  }

  private async visit(way: Way): Promise<void> {
    await this.follow(way);
    const here = this.place;
    const names = buttons().filter((one) => this.isNew(one));
    for (const name of names.map(titleOf)) {
      if (this.place !== here || !called(name)) await this.follow(way);
      if (!called(name)) {
        await this.enter(); // an earlier press has taken it away
        await this.follow(way);
      }
      called(name)?.focus(); // so that only what follows counts
      const before = await this.trace();
      await this.press(name);
      const next: Way = [...way, name];
      if ((await this.trace()) === before) this.dead.push(next.join(' > '));
      if (way.length === 1 && isInSheet()) await this.visit(next);
      if (this.place !== here) await this.screen.back();
    }
  }

  private get place(): string {
    return `${this.screen.location} ${isInSheet()}`;
  }

  private isNew(button: Element): boolean {
    const [looks, name] = [looksOf(button), titleOf(button)];
    const known = this.met.get(looks) ?? new Set();
    this.met.set(looks, known);
    if (known.size === most || known.has(name) || unseen.test(name)) return false;
    known.add(name);
    return true;
  }

  private async follow([place, ...names]: Way): Promise<void> {
    this.screen = await openScreen(this.learner, place);
    for (const name of names) await this.press(name);
  }

  /** The first of that name. */
  private async press(name: string): Promise<void> {
    const button = called(name);
    if (button) press(button);
    await this.screen.pass();
  }

  /** All that a press can change. */
  private async trace(): Promise<string> {
    const { device } = this.learner;
    const { body, activeElement } = document;
    const fields = [...body.querySelectorAll('input')];
    return [
      location,
      body.innerHTML,
      ...fields.map(({ checked, value }) => `${checked} ${value}`),
      fields.indexOf(activeElement as HTMLInputElement),
      (await device.received('/')).length,
      device.browser.opened,
    ].join();
  }
}

const buttons = (): readonly Element[] =>
  reachable(frontOf(document.body)).filter(
    (one) => canBePressed(one) && !isResting(one) && !one.matches(settled),
  );

const isInSheet = () => frontOf(document.body).matches('dialog');

/** Without its numbers, as time passes on the way. */
const titleOf = (button: Element): string => nameOf(button).replace(/\d+/g, '#');

const called = (title: string) =>
  buttons().find((one) => titleOf(one) === title) as HTMLElement | undefined;

const looksOf = (one: Element | null): string =>
  one ? `${looksOf(one.parentElement)} ${one.className}` : '';

const walk = new Walk();

/** Where to begin, and as whom; as a guest without an address. */
const starts: readonly (readonly [place: string, email: string | null])[] = [
  ['/', null],
  ['/auth/login', null],
  ['/juku', rina],
  [`/juku/join/${teacher.classCode}`, dewi],
  ['/u/nadiaputri', dewi],
  ['/help/practice/flashcards-and-srs', dewi],
  ...Object.keys(places).flatMap((place) => (place.includes(':') ? [] : [[place, dewi] as const])),
];

test.each(starts)('no button of %s is dead', async (place, email) => {
  await walk.through(place, email);
  expect(walk.dead, 'Nothing happens after these presses').toEqual([]);
});
