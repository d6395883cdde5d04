import { provider } from '../state/provider';

/** The ways out of the application, and those into it while it runs. */
export interface LinkService {
  /** Opens an address outside. False when the device did not do so. */
  open(address: string): boolean;
  /** Hears of the places that links outside lead to; returns the way to stop. */
  onArrival(told: (location: string) => void): () => void;
  /** Hears of links on a page that nothing on the device opens; returns the way to stop. */
  onUnopened(told: (address: string) => void): () => void;
}

/** Opens an address outside of the application. False when the browser did not allow it. */
export function openOutside(address: string): boolean {
  const opened = window.open(address, '_blank');
  // With "noopener" the browser always says that nothing opened.
  if (opened) opened.opener = null;
  return opened !== null;
}

/** Addresses that would run as a script on this page instead of leading away from it. */
const scripts = /^(javascript|data|blob|vbscript):/i;

/** Whether the address has a scheme and a host, and leads somewhere else. */
export function isOutsideLink(address: string): boolean {
  return /^[a-z][a-z\d+.-]*:\/\/[^/?#]+/i.test(address) && !scripts.test(address);
}

/** A browser opens the links of its pages by itself, and the application anew for each that leads to it. */
export const linkService = provider<LinkService>('linkService', () => ({
  open: openOutside,
  onArrival: () => () => {},
  onUnopened: () => () => {},
}));
