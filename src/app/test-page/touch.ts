import { togglePopoverOf } from './popovers';
import { roleOf } from './read';

const pressed = /^(button|checkbox|link|menuitem.*|option|radio|switch|tab)$/;

export const canBePressed = (element: Element): boolean => pressed.test(roleOf(element));

export const canBeFilled = (element: Element): boolean => element.matches('input, textarea');

/** Whether a press or a key would do nothing now. */
export const isResting = (element: Element): boolean =>
  element.matches('[aria-disabled=true], :disabled, [readonly]');

const event = { bubbles: true, cancelable: true };

/** As a finger does it. */
export function press(element: HTMLElement): void {
  const finger = { ...event, pointerId: 1, isPrimary: true, detail: 1 };
  element.dispatchEvent(new PointerEvent('pointerdown', finger));
  if (element.dispatchEvent(new MouseEvent('mousedown', finger))) element.focus();
  element.dispatchEvent(new PointerEvent('pointerup', finger));
  element.dispatchEvent(new MouseEvent('mouseup', finger));
  if (element.dispatchEvent(new MouseEvent('click', finger))) togglePopoverOf(element);
}

/** Pulls down what lies under the finger, and lets go. */
export function pullDown(element: Element): void {
  const touch = (type: string, clientY: number) =>
    element.dispatchEvent(Object.assign(new Event(type, event), { touches: [{ clientY }] }));
  touch('touchstart', 0);
  for (let way = 40; way <= 800; way += 40) touch('touchmove', way);
  touch('touchend', 800);
}

/** Puts a text in place of what the field held. */
export function fill(field: HTMLElement, text: string): void {
  field.focus();
  // Not by the element's own property: React watches it, and would take the text for its own.
  Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', event));
}

/** Presses a key where the focus is. In a form the enter key sends it. */
export function pressKey(key: string): void {
  const focused = document.activeElement ?? document.body;
  const isFree = focused.dispatchEvent(new KeyboardEvent('keydown', { ...event, key }));
  if (isFree && key === 'Enter' && focused.matches('input')) {
    (focused as HTMLInputElement).form?.requestSubmit();
  }
  focused.dispatchEvent(new KeyboardEvent('keyup', { ...event, key }));
}
