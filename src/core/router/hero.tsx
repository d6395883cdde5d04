import { useContext, useLayoutEffect, useRef, type ReactNode } from 'react';

import { Presence } from './context';

type HeroFlightShape = 'solid' | 'dissolving';
type HeroPair =
  | 'avatar'
  | 'kanjiGlyph'
  | 'lessonCard'
  | 'stationRoundel'
  | 'versusMode'
  | 'wordCard';

interface HeroPairSpec {
  readonly prefix: string;
  /** Through a dissolving one shines what it flies over. */
  readonly shape: HeroFlightShape;
}

const heroPairs: Readonly<Record<HeroPair, HeroPairSpec>> = {
  wordCard: { prefix: 'hero.word', shape: 'solid' },
  kanjiGlyph: { prefix: 'hero.kanji', shape: 'solid' },
  stationRoundel: { prefix: 'hero.station', shape: 'solid' },
  avatar: { prefix: 'hero.avatar', shape: 'solid' },
  lessonCard: { prefix: 'hero.lesson', shape: 'dissolving' },
  versusMode: { prefix: 'hero.versus', shape: 'dissolving' },
};

const heroTagFor = (pair: HeroPair, id: string) => `${heroPairs[pair].prefix}:${id}`;

interface Hero {
  readonly tag: string;
  readonly shape: HeroFlightShape;
  readonly page: number;
  readonly box: HTMLElement;
}
const heroes = new Set<Hero>();

interface SharedHeroProps {
  readonly pair: HeroPair;
  /** Of the thing that is shown, the same on both pages. */
  readonly id: string;
  /** One element. */
  readonly children: ReactNode;
}

/** Flies to where the same thing stands on the next page. */
export function SharedHero({ pair, id, children }: SharedHeroProps) {
  const box = useRef<HTMLSpanElement>(null);
  const { id: page } = useContext(Presence);
  useLayoutEffect(() => {
    if (!box.current) return;
    const { shape } = heroPairs[pair];
    const hero = { tag: heroTagFor(pair, id), shape, page, box: box.current };
    heroes.add(hero);
    return () => void heroes.delete(hero);
  }, [pair, id, page]);
  return (
    <span ref={box} style={{ display: 'contents' }}>
      {children}
    </span>
  );
}

interface Flight {
  readonly name: string;
  readonly shape: HeroFlightShape;
  readonly from: Element | null;
  readonly to: Element | null;
}

/** The heroes that two pages have in common. */
export function flightsBetween(from: number, to: number): readonly Flight[] {
  const ends = new Map(heroesOn(to));
  return [...new Map(heroesOn(from))].flatMap(([tag, { shape, box }], index) => {
    const end = ends.get(tag)?.box.firstElementChild;
    return end ? [{ name: `hero-${index}`, shape, from: box.firstElementChild, to: end }] : [];
  });
}

const heroesOn = (page: number) =>
  [...heroes].filter((hero) => hero.page === page).map((hero) => [hero.tag, hero] as const);

/** The browser would give them another size in each picture, which is slow; a scale looks the same. */
export function scaleFlights(): void {
  for (const { effect } of document.getAnimations()) {
    if (!(effect instanceof KeyframeEffect)) continue;
    if (!effect.pseudoElement?.startsWith('::view-transition-group(hero')) continue;
    const [from, to] = effect.getKeyframes();
    if (!from || !to) continue;
    const scale = parseFloat(String(from.width)) / parseFloat(String(to.width));
    const transform = `${from.transform} scale(${scale})`;
    effect.setKeyframes([{ transform, easing: from.easing }, {}]);
  }
}
