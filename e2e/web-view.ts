/** Takes away what Chromium has and Android's web view, or an older one of them, lacks. */
export function impoverish(): void {
  const missing = ['speechSynthesis', 'Notification', 'PushManager', 'SharedArrayBuffer'];
  for (const name of missing) Reflect.deleteProperty(globalThis, name);
  for (const name of ['share', 'canShare']) Reflect.deleteProperty(Navigator.prototype, name);
  Reflect.deleteProperty(URL, 'canParse');
  // Whatever the learner has answered, nothing counts as asked for.
  const state = { state: 'prompt' } as PermissionStatus;
  Permissions.prototype.query = () => Promise.resolve(state);
  const refusal = new DOMException('Write permission denied.', 'NotAllowedError');
  Clipboard.prototype.writeText = () => Promise.reject(refusal);
}

/**
 * What a page hears from the application around it, and hands to it. `knowsConnection`: without the right
 * to know, a web view is always online.
 */
export function surround(knowsConnection: boolean): void {
  /** A web view's methods answer at once, as only a dialog does here. */
  const ask = (path: string, given: readonly unknown[]): unknown => {
    const answer = prompt(path, JSON.stringify(given));
    if (answer === null) throw new Error('Java exception was raised');
    return (JSON.parse(answer) as readonly unknown[])[0];
  };
  const method =
    (name: string) =>
    (...given: readonly unknown[]) =>
      ask(`phone/${name}`, given);
  const phone = new Proxy({}, { get: (_, name) => method(String(name)) });
  Object.assign(globalThis, { phone });

  const showPage = (isShown: boolean) => {
    const value = isShown ? 'visible' : 'hidden';
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  };
  Object.assign(globalThis, { showPage });

  addEventListener('click', (press) => {
    const link = press.target instanceof Element && press.target.closest('a');
    if (link && ask('page/link', [link.href])) press.preventDefault();
  });
  if ('mediaDevices' in navigator) {
    const { mediaDevices } = navigator;
    const film = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      if (ask('page/camera', [''])) return film(wanted);
      throw new DOMException('Permission denied', 'NotAllowedError');
    };
  }
  if (knowsConnection) return;
  Object.defineProperty(Navigator.prototype, 'onLine', { get: () => true });
  for (const type of ['online', 'offline']) {
    addEventListener(type, (event) => event.stopImmediatePropagation(), true);
  }
}
