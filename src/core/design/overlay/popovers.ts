/**
 * Stands in for popovers where the browser has none, in Chromium 111 to 113. What is opened lies above the
 * page, though not above a sheet.
 */
export function standInForPopovers(): void {
  const style = new CSSStyleSheet();
  style.replaceSync(`
    :where([popover]) { position: fixed; z-index: 9; inset: 0; width: fit-content; height: fit-content; margin: auto; }
    [popover]:not([data-open]) { display: none !important; }`);
  document.adoptedStyleSheets.push(style);
  Object.assign(HTMLElement.prototype, {
    showPopover(this: HTMLElement) {
      toggle(this, true);
    },
    hidePopover(this: HTMLElement) {
      toggle(this, false);
    },
  });
  addEventListener('click', ({ target }) => target instanceof Element && pressed(target));
  addEventListener('keydown', ({ key }) => key === 'Escape' && openMenu()?.hidePopover());
}

function toggle(popover: HTMLElement, isOpen: boolean): void {
  if ('open' in popover.dataset === isOpen) return;
  const [newState, oldState] = isOpen ? ['open', 'closed'] : ['closed', 'open'];
  const tell = (type: string) =>
    popover.dispatchEvent(Object.assign(new Event(type), { newState, oldState }));
  tell('beforetoggle');
  popover.toggleAttribute('data-open', isOpen);
  setTimeout(tell, 0, 'toggle'); // when what listens to the first has been drawn
}

/** A press on its button opens or closes a menu, and one beside it closes it. */
function pressed(target: Element): void {
  const id = target.closest('[popovertarget]')?.getAttribute('popovertarget') ?? '';
  const open = openMenu();
  if (!open?.contains(target)) open?.hidePopover();
  const wanted = document.getElementById(id);
  if (wanted !== open) wanted?.showPopover();
}

const openMenu = () => document.querySelector<HTMLElement>('[popover="auto"][data-open]');
