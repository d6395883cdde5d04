/**
 * What cannot start may be mended in the next version, which else waits until the page is left: to load it
 * again would bring the same one.
 */
export async function beginMendedVersion(): Promise<void> {
  const workers = globalThis.phone ? undefined : navigator.serviceWorker;
  const registration = await workers?.getRegistration();
  if (!registration) return;
  const begin = () => registration.waiting?.postMessage('update');
  workers?.addEventListener('controllerchange', () => location.reload());
  registration.addEventListener('updatefound', () =>
    registration.installing?.addEventListener('statechange', begin),
  );
  begin();
  await registration.update().catch(() => {}); // without a connection there is none
}
