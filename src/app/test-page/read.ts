import { computeAccessibleName, getRole } from 'dom-accessibility-api';

import { closedPopover } from './popovers';

/** A name or text as it stands on the page, or a pattern for a part of it. */
export type Words = string | RegExp;

/** What is in front: the box that locks all below it, else the page. */
export const frontOf = (page: Element): Element =>
  reachable(page).findLast((element) => element.matches('dialog')) ?? page;

/** All elements inside that nothing hides or locks, from top to bottom. */
export const reachable = (within: Element): readonly Element[] =>
  [...within.children].flatMap((element) =>
    isHidden(element) ? [] : [element, ...reachable(element)],
  );

/** What the element is, for those who hear the page. */
export const roleOf = (element: Element): string =>
  getRole(element) ?? (element.matches('input') ? 'textbox' : '');

/** How the element is called, for those who hear the page. */
export const nameOf = (element: Element): string =>
  inOneLine(computeAccessibleName(element, { getComputedStyle }));

export const isCalled = (element: Element, words: Words): boolean =>
  typeof words === 'string' ? nameOf(element) === words : words.test(nameOf(element));

/** All that can be read inside, from top to bottom, but for what was typed. A picture is read by its name. */
export const textOf = (element: Element): string => inOneLine(allTextOf(element));

export const says = (text: string, words: Words): boolean =>
  typeof words === 'string' ? text.includes(words) : words.test(text);

/** Of several elements those that share the smallest part of the page with a text. */
export function nearest(elements: readonly Element[], words: Words): readonly Element[] {
  const depths = elements.map((element) => depthOf(sharedPart(element, words)));
  const deepest = Math.max(1, ...depths);
  return elements.filter((_, index) => depths[index] === deepest);
}

const sharedPart = (element: Element | null, words: Words): Element | null =>
  !element || says(textOf(element), words) ? element : sharedPart(element.parentElement, words);

const depthOf = (element: Element | null): number =>
  element ? 1 + depthOf(element.parentElement) : 0;

function allTextOf(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return node.textContent ?? '';
  if (!(node instanceof Element) || isHidden(node) || node.matches('textarea')) return '';
  if (roleOf(node) === 'img') return ` ${nameOf(node)} `;
  const text = [...node.childNodes].map(allTextOf).join('');
  return partsWords(node) ? ` ${text} ` : text;
}

const hidden = `[hidden], [inert], [aria-hidden=true], dialog:not([open]), ${closedPopover}`;

const isHidden = (element: Element): boolean =>
  element.matches(hidden) || (element as HTMLElement).style?.display === 'none';

/** The styles are not loaded here: an element that begins a new line is told by its kind. */
const partsWords = (element: Element): boolean =>
  !element.matches(
    'a, b, em, i, small, strong, sub, sup, [lang^=ja]:not(button), [lang^=ja]:not(button) *',
  );

const getComputedStyle = (element: Element) => {
  const display = isHidden(element) ? 'none' : partsWords(element) ? 'block' : 'inline';
  const getPropertyValue = (name: string) => (name === 'display' ? display : '');
  return { getPropertyValue } as CSSStyleDeclaration;
};

const inOneLine = (text: string): string => text.replace(/\s+/g, ' ').trim();
