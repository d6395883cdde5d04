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
