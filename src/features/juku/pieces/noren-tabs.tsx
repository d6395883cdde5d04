import { useEffect, useRef, type KeyboardEvent } from 'react';

import { Icon, type IconSource } from '../../../core/design/icons/icon';

import styles from './noren-tabs.module.css';

export interface NorenTab<T> {
  readonly value: T;
  readonly label: string;
  readonly icon: IconSource;
}

/** The panels of a shop curtain: the chosen one hangs lower. `panelId` names what they open. */
export function NorenTabs<T extends string>({
  tabs,
  value,
  panelId,
  onSelect,
}: {
  tabs: readonly NorenTab<T>[];
  value: T;
  panelId: string;
  onSelect: (value: T) => void;
}) {
  const curtain = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const chosen = curtain.current?.querySelector('[aria-selected="true"]');
    chosen?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [value]);
  const walk = (event: KeyboardEvent) => {
    const step = { ArrowRight: 1, ArrowLeft: -1 }[event.key];
    if (!step) return;
    event.preventDefault();
    const at = tabs.findIndex((tab) => tab.value === value);
    const next = (at + step + tabs.length) % tabs.length;
    curtain.current?.querySelectorAll('button')[next]?.focus();
    if (tabs[next]) onSelect(tabs[next].value);
  };
  return (
    <div ref={curtain} role="tablist" tabIndex={-1} className={styles.tabs} onKeyDown={walk}>
      {tabs.map((tab) => (
        <button
          key={tab.value}
          type="button"
          role="tab"
          aria-selected={tab.value === value}
          aria-controls={panelId}
          tabIndex={tab.value === value ? 0 : -1}
          onClick={() => onSelect(tab.value)}
        >
          <Icon of={tab.icon} size={20} />
          {tab.label}
        </button>
      ))}
    </div>
  );
}
