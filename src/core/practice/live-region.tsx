import { useEffect, useRef } from 'react';

/** Says each new text to those who hear the page, also when it says the same as the last one. */
export function LiveRegion({ text, lang }: { text: string | null; lang?: 'ja' }) {
  const region = useRef<HTMLParagraphElement>(null);
  useEffect(() => {
    if (!region.current) return;
    if (text) announceLive(region.current, text);
    else region.current.textContent = '';
  }, [text]);
  return <p ref={region} lang={lang} aria-live="polite" className="visually-hidden" />;
}

/** Only a change is read aloud. */
function announceLive(region: HTMLElement, text: string): void {
  const isRepeated = region.textContent === text;
  region.textContent = isRepeated ? `${text}\u200B` : text;
}
