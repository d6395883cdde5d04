import type { Router } from './router';

/**
 * Makes the browser's back button call router.back(). The history keeps one entry for every press the app can use, all with the
 * address of the page shown, so at a branch's first page the next press leaves the app by itself. Entries are added only when the
 * learner acts: a browser skips, in one press, all entries of a page that added one after a back press without being touched.
 * A press that a guard holds is undone by going forward again. Only one such move is under way at a time: two would add up.
 */
export function bindBrowser(router: Router): () => void {
  let at: number = history.state?.at ?? 0,
    last = at,
    goal = at;
  const settle = (acted: boolean) => {
    history.replaceState({ at }, '', router.location);
    if (goal !== at) return;
    const need = router.depth + (router.guard?.holds() ? 1 : 0);
    if (acted && need > last) {
      while (at < need) history.pushState({ at: ++at }, '', router.location);
      last = goal = at;
    } else {
      goal = Math.min(need, last);
      if (goal !== at) history.go(goal - at);
    }
  };
  let pressing = false;
  const popped = ({ state }: PopStateEvent) => {
    const to: number = state?.at ?? 0,
      pressed = goal === at && to < at;
    at = goal = to;
    pressing = true;
    if (pressed) router.back();
    pressing = false;
    settle(false);
  };
  const acted = () => settle(true),
    stop = router.subscribe(() => {
      if (!pressing) settle(true);
    });
  addEventListener('popstate', popped);
  for (const event of ['pointerup', 'keyup']) addEventListener(event, acted, true);
  settle(true);
  return () => {
    stop();
    removeEventListener('popstate', popped);
    for (const event of ['pointerup', 'keyup']) removeEventListener(event, acted, true);
  };
}
