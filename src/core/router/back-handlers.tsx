import { createContext, useContext, useEffect, useEffectEvent, type ReactNode } from 'react';

import { usePageShown } from './context';

export interface BackHandlerEntry {
  readonly onBack: (() => void) | null;
}

/** The pages that want to be asked before a back press takes them away, the newest last. */
export class BackHandlerRegistry {
  private readonly entries = new Set<BackHandlerEntry>();
  private readonly listeners = new Set<() => void>();

  get hasEntries(): boolean {
    return this.entries.size > 0;
  }

  attach(entry: BackHandlerEntry): () => void {
    this.entries.add(entry);
    this.notify();
    return () => {
      this.entries.delete(entry);
      this.notify();
    };
  }

  /** Gives the press to the newest page that answers it. False when there is none. */
  dispatchBackPress(): boolean {
    const taker = [...this.entries].reverse().find(({ onBack }) => onBack);
    taker?.onBack?.();
    return taker !== undefined;
  }

  subscribe = (told: () => void): (() => void) => {
    this.listeners.add(told);
    return () => void this.listeners.delete(told);
  };

  private notify(): void {
    for (const told of Array.from(this.listeners)) told();
  }
}

const Registry = createContext<BackHandlerRegistry | null>(null);

export function BackHandlerRegistryScope({
  registry,
  children,
}: {
  registry: BackHandlerRegistry;
  children: ReactNode;
}) {
  return <Registry value={registry}>{children}</Registry>;
}

/**
 * While its page is shown, the navigation is hidden and a back press comes here. Without `onBack`
 * the shell asks whether to leave. Outside of the shell it does nothing.
 */
export function BackHandlerScope({ onBack }: { onBack?: () => void }) {
  const registry = useContext(Registry);
  const isShown = usePageShown(); // a page that is covered must not answer for the one above it
  const answers = onBack !== undefined;
  const answer = useEffectEvent(() => onBack?.());
  useEffect(
    () => (isShown ? registry?.attach({ onBack: answers ? () => answer() : null }) : undefined),
    [registry, isShown, answers],
  );
  return null;
}
