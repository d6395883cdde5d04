import { useEffect, useRef } from 'react';

import { whenDrawn } from '../platform/when-drawn';

/** Says each new text to those who hear the page. Who looks for it later finds it only as long as it holds. */
export function LiveRegion({ text, lang }: { text: string | null; lang?: 'ja' }) {
  const region = useRef<HTMLParagraphElement>(null);
  // Only a change is read aloud, not what has come with its place, and what takes the focus would cut it short.
  useEffect(
    () =>
      whenDrawn(() => {
        if (region.current) region.current.textContent = text;
      }),
    [text],
  );
  return <p ref={region} lang={lang} aria-live="polite" className="visually-hidden" />;
}
