/** What the page of the tests lacks: elements that stand closed until they are shown above all others. */
export const popovers = {
  showPopover(this: Element): void {
    if (isOpen(this)) return;
    tell(this, 'beforetoggle', 'open');
    this.setAttribute(mark, '');
    setTimeout(() => tell(this, 'toggle', 'open'));
  },
  hidePopover(this: Element): void {
    if (!isOpen(this)) return;
    tell(this, 'beforetoggle', 'closed');
    this.removeAttribute(mark);
    setTimeout(() => tell(this, 'toggle', 'closed'));
  },
};

const mark = 'data-popover-open';
export const closedPopover = `[popover]:not([${mark}])`;

/** Opens or closes the one that a button belongs to. */
export function togglePopoverOf(button: Element): void {
  const popover = document.getElementById(button.getAttribute('popovertarget') ?? '');
  if (popover && isOpen(popover)) popover.hidePopover();
  else popover?.showPopover();
}

const isOpen = (popover: Element) => popover.hasAttribute(mark);

const tell = (popover: Element, type: string, newState: 'open' | 'closed') =>
  popover.dispatchEvent(Object.assign(new Event(type), { newState }));
