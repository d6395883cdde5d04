import { useEffect, useRef } from 'react';

/** Says each new text to those who hear the page. Who looks for it later finds it only as long as it holds. */
export function LiveRegion({
  text,
  lang,
  isTitle = false,
}: {
  text: string | null;
  lang?: 'ja';
  /** The page's title says the same, and is read where it takes over a focus that was lost. */
  isTitle?: boolean;
}) {
  const region = useRef<HTMLParagraphElement>(null);
  // Only a change is read aloud, and not what has come together with its place.
  useEffect(() => {
    const isRead = isTitle && document.activeElement === document.body;
    if (region.current) region.current.textContent = isRead ? null : text;
  }, [text, isTitle]);
  return <p ref={region} lang={lang} aria-live="polite" className="visually-hidden" />;
}
