/** True when the text is on the clipboard. A page without the right to it may not. */
export async function copyText(text: string): Promise<boolean> {
  try {
    if (globalThis.phone) globalThis.phone.copyText(text);
    else await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
