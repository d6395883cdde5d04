import {
  createContext,
  memo,
  startTransition,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentType,
  type ReactNode,
} from 'react';
import { flushSync } from 'react-dom';

import type { Page, Router, State } from './router';

const Current = createContext<Router | null>(null);
const PageInfo = createContext<{ readonly shown: boolean; readonly id: number }>({
  shown: true,
  id: 0,
});
export const RouterScope = ({ router, children }: { router: Router; children: ReactNode }) => (
  <Current value={router}>{children}</Current>
);
export function useRouter(): Router {
  const router = useContext(Current);
  if (!router) throw new Error('No router above this component.');
  return router;
}
/** False while another page or branch covers this one: its effects live on, its animations should rest. */
export const usePageShown = () => useContext(PageInfo).shown;

const heroes = new Map<string, Set<{ readonly node: HTMLElement; readonly page: number }>>();
/** Flies to the element of the same tag on the next page. */
export function Hero({ tag, children }: { tag: string; children: ReactNode }) {
  const node = useRef<HTMLSpanElement>(null),
    { id } = useContext(PageInfo);
  useLayoutEffect(() => {
    const entry = { node: node.current!, page: id },
      all = heroes.get(tag) ?? heroes.set(tag, new Set()).get(tag)!;
    all.add(entry);
    return () => {
      all.delete(entry);
      if (!all.size) heroes.delete(tag);
    };
  }, [tag, id]);
  return (
    <span ref={node} style={{ display: 'inline-block' }}>
      {children}
    </span>
  );
}
/** Names are given for one flight only: a name that two visible elements carry would cancel the transition. */
const named: HTMLElement[] = [];
const name = (node: HTMLElement | null, text: string) => {
  if (node) {
    node.style.viewTransitionName = text;
    named.push(node);
  }
};
const unname = () => {
  for (const node of named.splice(0)) node.style.viewTransitionName = '';
};
const pageOf = (id?: number) => document.querySelector<HTMLElement>(`[data-page="${id}"]`);
let latest: ViewTransition | undefined;
const flights = (from?: number, to?: number) =>
  [...heroes].flatMap(([tag, all]) => {
    const one = [...all].find((hero) => hero.page === from),
      other = [...all].find((hero) => hero.page === to);
    return one && other ? [{ name: CSS.escape(tag), one: one.node, other: other.node }] : [];
  });

const topOf = ({ over, stacks, branch }: State) => over.at(-1) ?? stacks[branch].at(-1);
/** Which pages can be seen: the top one, and those below pages that show what is under them. */
function visible({ over, stacks, branch }: State): Set<number> {
  const seen = new Set<number>(),
    pages = [...stacks[branch].slice(-1), ...over];
  for (const page of pages.reverse()) {
    seen.add(page.id);
    if (!page.clear) break;
  }
  return seen;
}
const merged = (next: readonly Page[], now: readonly Page[]) =>
  [...next, ...now.filter((page) => !next.some(({ id }) => id === page.id))].sort(
    (a, b) => a.id - b.id,
  );

const Box = memo(function Box({
  page,
  shown,
  screen,
}: {
  page: Page;
  shown: boolean;
  screen: (page: Page) => ReactNode;
}) {
  const router = useRouter(),
    body = page.view
      ? (page.view((result) => router.pop(result, page.id)) as ReactNode)
      : screen(page);
  const inside = (
    <div
      className={`page ${page.motion}`}
      data-page={page.id}
      style={{ display: shown ? undefined : 'none' }}
    >
      {body}
    </div>
  );
  return <PageInfo value={{ shown, id: page.id }}>{inside}</PageInfo>;
});

/** Draws the next pages out of sight first, then swaps them in within one view transition. */
export function RouterView({
  shell: Shell,
  screen,
}: {
  shell: ComponentType<{ state: State; children: ReactNode }>;
  screen: (page: Page) => ReactNode;
}) {
  const router = useRouter(),
    [drawn, draw] = useState(router.state),
    [shown, show] = useState(drawn);
  useLayoutEffect(
    () => router.subscribe(() => startTransition(() => draw(router.state))),
    [router],
  );
  useLayoutEffect(() => {
    if (drawn === shown) return;
    const from = topOf(shown)?.id,
      to = topOf(drawn)?.id;
    if (
      !document.startViewTransition ||
      from === to ||
      matchMedia('(prefers-reduced-motion: reduce)').matches
    ) {
      show(drawn);
      return;
    }
    const pairs = flights(from, to);
    document.documentElement.dataset.move = `${drawn.move.kind} ${drawn.move.motion}`;
    unname();
    name(pageOf(from), 'page');
    for (const pair of pairs) name(pair.one, pair.name);
    const flight = (latest = document.startViewTransition(() => {
      unname();
      flushSync(() => show(drawn));
      name(pageOf(to), 'page');
      for (const pair of pairs) name(pair.other, pair.name);
    }));
    flight.ready.catch(() => {}); // the next navigation ended this one early
    void flight.finished.finally(() => {
      if (latest === flight) unname();
    });
  }, [drawn]);
  const seen = visible(shown),
    box = (page: Page) => (
      <Box key={page.id} page={page} shown={seen.has(page.id)} screen={screen} />
    );
  const inShell =
    shown.stacks.some((stack) => stack.length) || drawn.stacks.some((stack) => stack.length);
  return (
    <>
      {inShell && (
        <Shell state={shown}>
          {drawn.stacks.map((stack, i) => (
            <section key={i}>{merged(stack, shown.stacks[i]).map(box)}</section>
          ))}
        </Shell>
      )}
      {merged(drawn.over, shown.over).map(box)}
    </>
  );
}
