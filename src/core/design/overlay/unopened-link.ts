import { useScope } from '../../state/react';
import { both } from '../../text/language';
import { useCopyTextWithNotice } from './copy-text';
import { noticeProvider } from './notices';

const text = both(
  'That link would not open on this device.',
  'Tautan itu tidak bisa dibuka di perangkat ini.',
);
const copy = both('Copy link', 'Salin tautan');

/** Says that nothing opens a link, and lets the learner take it to where it does. */
export function useOfferUnopenedLink(): (address: string) => void {
  const scope = useScope();
  const copyTextWithNotice = useCopyTextWithNotice();
  return (address) => {
    const action = { label: copy, run: () => void copyTextWithNotice(address) };
    scope.control(noticeProvider).show({ text, action, stays: true });
  };
}
