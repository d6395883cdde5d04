import {
  memo,
  startTransition,
  useLayoutEffect,
  useMemo,
  useState,
  type ComponentType,
  type ReactNode,
} from 'react';

import { Presence, useRouter } from './context';
import { isOverlay, shownStack, type Page, type RouterState } from './page';
import { usePageFocus } from './page-focus';
import { usePageReturn } from './page-return';
import { usePageTitle } from './page-title';
import { endTransition, moveUnseen, transition } from './transition';

import './pages.css';

interface RouterViewProps {
  /** Stands around the branches: the navigation and what belongs to it. */
  readonly shell: ComponentType<{ readonly state: RouterState; readonly children: ReactNode }>;
  readonly screen: (page: Page) => ReactNode;
}

/**
 * Draws all pages that are open; only those on top can be seen. New pages are drawn out of sight
 * first, also while their code is still loading, and then take the place of the old ones.
 */
export function RouterView({ shell: Shell, screen }: RouterViewProps) {
  const router = useRouter();
  const [drawn, draw] = useState(router.state);
  const [shown, show] = useState(drawn);
  useLayoutEffect(() => {
    const follow = () => startTransition(() => draw(router.state));
    follow(); // it may have moved on while the first page was drawn
    return router.subscribe(follow);
  }, [router]);
  useLayoutEffect(() => {
    const move = router.layers.isOpen ? moveUnseen : transition;
    if (drawn !== shown) move(shown, drawn, () => show(drawn));
  }, [router, drawn, shown]);
  useLayoutEffect(
    () => router.layers.subscribe(() => router.layers.isOpen && endTransition()),
    [router],
  );

  const visible = visiblePages(shown);
  const box = (page: Page) => (
    <PageBox key={page.id} page={page} shown={visible.has(page.id)} screen={screen} />
  );
  const hasBranches = [...drawn.stacks, ...shown.stacks].some((stack) => stack.length > 0);
  return (
    <>
      {hasBranches && (
        <Shell state={shown}>
          {drawn.stacks.map((stack, branch) => (
            <div key={branch} className="branch">
              {both(stack, shown.stacks[branch] ?? []).map(box)}
            </div>
          ))}
        </Shell>
      )}
      {both(drawn.over, shown.over).map(box)}
    </>
  );
}

interface PageBoxProps {
  readonly page: Page;
  readonly shown: boolean;
  readonly screen: (page: Page) => ReactNode;
}

/** Hidden by `display`, not by React's Activity: that would end the effects, and with them the controllers. */
const PageBox = memo(function PageBox({ page, shown, screen }: PageBoxProps) {
  const router = useRouter();
  const isPage = shown && !isOverlay(page);
  const focus = usePageFocus(isPage); // a dialog takes and returns it by itself
  usePageTitle(focus.ref, page.path, isPage);
  usePageReturn(focus.ref, shown);
  // Both stay the same while the page is covered and uncovered: to render it then would hold up the move.
  const presence = useMemo(() => ({ id: page.id, shown }), [page.id, shown]);
  const body = useMemo(
    () =>
      page.view ? (page.view((result) => router.pop(result, page.id)) as ReactNode) : screen(page),
    [page, screen, router],
  );
  return (
    <Presence value={presence}>
      <div
        {...focus}
        className={`page ${page.motion}`}
        data-page={page.id}
        style={{ display: shown ? undefined : 'none' }}
      >
        {body}
      </div>
    </Presence>
  );
});

/** The top page, and those that can be seen below sheets and dialogs. */
function visiblePages(state: RouterState): ReadonlySet<number> {
  const visible = new Set<number>();
  for (const page of [...shownStack(state), ...state.over].reverse()) {
    visible.add(page.id);
    if (!isOverlay(page)) break;
  }
  return visible;
}

/** The pages of both states, each once. */
function both(next: readonly Page[], now: readonly Page[]): readonly Page[] {
  const isGone = (page: Page) => !next.some(({ id }) => id === page.id);
  return [...next, ...now.filter(isGone)].sort((a, b) => a.id - b.id);
}
