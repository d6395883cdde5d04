import { copyText } from '../../platform/clipboard';
import { useScope } from '../../state/react';
import { both } from '../../text/language';
import { noticeProvider } from './notices';

const copied = both('Copied', 'Tersalin');

/** Copies a text and says so. */
export function useCopyTextWithNotice(): (text: string) => Promise<void> {
  const scope = useScope();
  return async (text) => {
    if (await copyText(text)) scope.control(noticeProvider).show({ text: copied });
  };
}
