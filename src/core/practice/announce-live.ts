import type { RefObject } from 'react';

/** The part of a page that is read aloud when its text changes. */
export type Announcer = RefObject<HTMLParagraphElement | null>;

/** Says it to those who hear the page, also when it was the last thing said. */
export function announceLive({ current: region }: Announcer, text: string): void {
  if (!region || text === '') return;
  const isRepeated = region.textContent === text;
  region.textContent = isRepeated ? `${text}\u200B` : text;
}
