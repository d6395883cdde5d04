import {
  createContext,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import styles from './text-scale.module.css';

const TextScale = createContext(1);

/**
 * How large the learner wants text, where 1 is the browser's own size. For layouts that give large
 * text more room; text itself follows the styles, and stops growing at 1.5.
 */
export const useTextScale = (): number => useContext(TextScale);

export function TextScaleScope({ children }: { children: ReactNode }) {
  const ruler = useRef<HTMLDivElement>(null);
  const [factor, setFactor] = useState(1);
  useLayoutEffect(() => {
    if (!ruler.current) return undefined;
    const watch = new ResizeObserver(([entry]) => setFactor((entry?.contentRect.width ?? 16) / 16));
    watch.observe(ruler.current);
    return () => watch.disconnect();
  }, []);
  return (
    <TextScale value={factor}>
      <div ref={ruler} className={styles.ruler} aria-hidden="true" />
      {children}
    </TextScale>
  );
}
