import { Verdict, type VerdictProps } from '../design/components/verdict';
import { scheduleSendIcon } from '../design/icons/catalogue';
import { both, useText } from '../text/language';
import { savedHere } from '../text/saved-here';
import { useDelay } from './use-delay';

/** In the place of a verdict that the server has yet to give. The answer goes out by itself. */
export function VerdictLater({ look }: Pick<VerdictProps, 'look'>) {
  const t = useText();
  return (
    <Verdict
      {...(look && { look })}
      result="info"
      icon={scheduleSendIcon}
      title={t(savedHere)}
      note={t(notes[useDelay()])}
    />
  );
}

const notes = {
  line: both(
    'The result comes as soon as Velunkora can be reached.',
    'Hasilnya muncul begitu Velunkora bisa dihubungi.',
  ),
  server: both(
    'The result comes once the server can take it.',
    'Hasilnya muncul begitu server bisa menerimanya.',
  ),
  nothing: both('The result comes in a moment.', 'Hasilnya muncul sebentar lagi.'),
};
