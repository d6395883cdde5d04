import { createContext, useContext, useEffect, useEffectEvent, type ReactNode } from 'react';

type BackHandler = (() => void) | null;

/** The pages that want to be asked before a back press takes them away, the newest last. */
export class BackHandlerRegistry {
  private readonly entries = new Set<{ readonly onBack: BackHandler }>();
  private readonly listeners = new Set<() => void>();

  get hasEntries(): boolean {
    return this.entries.size > 0;
  }

  attach(onBack: BackHandler): () => void {
    const entry = { onBack };
    this.entries.add(entry);
    this.notify();
    return () => {
      this.entries.delete(entry);
      this.notify();
    };
  }

  /** Gives the press to the newest page that answers it. False when there is none. */
  dispatchBackPress(): boolean {
    const handler = [...this.entries].reverse().find(({ onBack }) => onBack)?.onBack;
    handler?.();
    return handler !== undefined;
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
 * While it is mounted, the navigation is hidden and a back press comes here. Without `onBack` the
 * shell asks whether to leave.
 */
export function BackHandlerScope({ onBack }: { onBack?: () => void }) {
  const registry = useContext(Registry);
  const answer = useEffectEvent(() => onBack?.());
  const answers = onBack !== undefined;
  useEffect(() => registry?.attach(answers ? () => answer() : null), [registry, answers]);
  return null;
}
