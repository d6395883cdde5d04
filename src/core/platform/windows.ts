import { provider } from '../state/provider';

/** A line to the other windows of the application on this device. */
export interface WindowLine {
  tell(message: unknown): void;
  /** Returns the way to stop. */
  listen(told: (message: unknown) => void): () => void;
}

export function openWindowLine(name: string): WindowLine {
  const channel = new BroadcastChannel(name);
  return {
    tell: (message) => channel.postMessage(message),
    listen(told) {
      const heard = ({ data }: MessageEvent<unknown>) => told(data);
      channel.addEventListener('message', heard);
      return () => channel.removeEventListener('message', heard);
    },
  };
}

/** For where there is only one window. */
export const noWindowLine: WindowLine = { tell: () => {}, listen: () => () => {} };

const lineOf = (name: string) => () =>
  typeof document === 'undefined' ? noWindowLine : openWindowLine(name);

/** Tells that somebody has been signed in or out. */
export const sessionLineProvider = provider<WindowLine>(
  'sessionLineProvider',
  lineOf('velunkora_session'),
);

/** Tells what the server has answered to changes that any of the windows may have made. */
export const answerLineProvider = provider<WindowLine>(
  'answerLineProvider',
  lineOf('velunkora_answers'),
);
