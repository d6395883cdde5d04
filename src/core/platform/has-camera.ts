import { provider } from '../state/provider';

/** Known also before the learner has allowed anything. */
export async function findCamera(devices: MediaDevices | undefined): Promise<boolean> {
  try {
    const all = (await devices?.enumerateDevices()) ?? [];
    return all.some(({ kind }) => kind === 'videoinput');
  } catch {
    return false;
  }
}

/** Pages that came over an insecure connection are told of no devices. */
export const mediaDevices = (): MediaDevices | undefined =>
  (navigator as { readonly mediaDevices?: MediaDevices }).mediaDevices;

/** Whether the device has a camera; cameras come and go. */
export const hasCameraProvider = provider('hasCameraProvider', (ref) => {
  const devices = mediaDevices();
  const look = () => void findCamera(devices).then((isFound) => ref.set(isFound));
  devices?.addEventListener('devicechange', look);
  ref.onDispose(() => devices?.removeEventListener('devicechange', look));
  look();
  return false;
});
