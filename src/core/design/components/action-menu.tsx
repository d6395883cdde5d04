import { useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { flushSync } from 'react-dom';

import { usePageShown } from '../../router/context';
import { useLayer } from '../../router/layers';
import { moreVertIcon } from '../icons/catalogue';
import { Icon, type IconSource } from '../icons/icon';
import { IconButton } from './button';
import { classes } from './classes';

import styles from './action-menu.module.css';

interface MenuAction {
  readonly label: string;
  readonly icon: IconSource;
  readonly dangerous?: boolean;
  readonly onTap: () => void;
}

/** The three dots of a row, with what can be done to it. */
export function ActionMenu({
  label,
  about,
  actions,
  disabled = false,
}: {
  label: string;
  /** Which of many rows it belongs to, read aloud. */
  about?: string;
  actions: readonly MenuAction[];
  disabled?: boolean;
}) {
  const id = useId();
  const menu = useRef<HTMLDivElement>(null);
  // A list may have thousands of them, closed.
  const [isOpen, setOpen] = useState(false);
  const close = () => {
    menu.current?.hidePopover();
    setOpen(false);
  };
  return (
    <>
      <IconButton
        icon={moreVertIcon}
        size={20}
        label={label}
        aria-description={about}
        disabled={disabled}
        popoverTarget={id}
        aria-haspopup="menu"
        aria-expanded={isOpen}
      />
      <div
        ref={menu}
        id={id}
        popover="auto"
        role="menu"
        aria-label={label}
        className={styles.menu}
        onBeforeToggle={({ newState }) => newState === 'open' && setOpen(true)}
        onToggle={({ newState }) => {
          if (newState === 'open') menu.current?.querySelector('button')?.focus();
          else setOpen(false);
        }}
        onKeyDown={({ key }) => (key === 'Tab' ? close() : moveFocus(menu.current, key))}
        tabIndex={-1}
      >
        {isOpen && <MenuLayer close={close} />}
        {isOpen &&
          actions.map((action) => (
            <button
              key={action.label}
              type="button"
              role="menuitem"
              className={classes(action.dangerous && styles.dangerous)}
              onClick={() => {
                close();
                action.onTap();
              }}
            >
              <Icon of={action.icon} size={18} />
              {action.label}
            </button>
          ))}
      </div>
    </>
  );
}

/** Takes a press of back, and goes with its page: unseen it would take a press that is meant for another. */
function MenuLayer({ close }: { close: () => void }) {
  const isShown = usePageShown();
  const leave = useEffectEvent(close);
  useLayer('menu', () => flushSync(close)); // at once: another press may come right behind
  useEffect(() => {
    if (!isShown) leave();
  }, [isShown]);
  return null;
}

function moveFocus(menu: HTMLElement | null, key: string): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[key];
  if (!menu || !step) return;
  const buttons = Array.from(menu.querySelectorAll('button'));
  const place = buttons.findIndex((button) => button === document.activeElement);
  buttons.at((place + step) % buttons.length)?.focus();
}
