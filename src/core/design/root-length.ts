import { useLayoutEffect } from 'react';

/** Tells the styles of all pages a length (px), until it is null. */
export function useRootLength(name: `--${string}`, length: number | null): void {
  useLayoutEffect(() => {
    if (length === null) return;
    const { style } = document.documentElement;
    style.setProperty(name, `${length}px`);
    return () => void style.removeProperty(name);
  }, [name, length]);
}
