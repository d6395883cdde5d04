import { useLayoutEffect, type RefObject } from 'react';

const application = 'Velunkora';

/**
 * The browser's tabs, its history and screen readers call a page as its heading does, which may come
 * or change after the page. The first page is the application itself.
 */
export function usePageTitle(
  ref: RefObject<HTMLElement | null>,
  path: string,
  isShown: boolean,
): void {
  useLayoutEffect(() => {
    const page = ref.current;
    if (!page || !isShown) return undefined;
    const follow = () => {
      const title = path === '/' ? application : titleFrom(headingOf(page));
      if (document.title !== title) document.title = title;
    };
    follow();
    const observer = new MutationObserver(follow);
    observer.observe(page, { childList: true, characterData: true, subtree: true });
    return () => observer.disconnect();
  }, [ref, path, isShown]);
}

const titleFrom = (heading: string): string =>
  heading.includes(application) ? heading : [heading, application].filter(Boolean).join(' · ');

/** As it is spoken, without what only stands beside it. */
function headingOf(page: HTMLElement): string {
  const heading = page.querySelector('h1, h2')?.cloneNode(true) as HTMLElement | undefined;
  heading?.querySelectorAll('[aria-hidden=true], small').forEach((aside) => aside.remove());
  return heading?.textContent.replaceAll(/\s+/g, ' ').trim() ?? '';
}
