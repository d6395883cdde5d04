import { Verdict, type VerdictProps } from '../design/components/verdict';
import { scheduleSendIcon } from '../design/icons/catalogue';
import { isOffline } from '../platform/online';
import { useWatch } from '../state/react';
import { useText } from '../text/language';
import { savedHere } from '../text/saved-here';

/** In the place of a verdict that the server has yet to give. The answer goes out by itself. */
export function VerdictLater({ look }: Pick<VerdictProps, 'look'>) {
  const t = useText();
  const offline = useWatch(isOffline);
  return (
    <Verdict
      {...(look && { look })}
      result="info"
      icon={scheduleSendIcon}
      title={t(savedHere)}
      note={
        offline
          ? t(
              'The result comes as soon as Velunkora can be reached.',
              'Hasilnya muncul begitu Velunkora bisa dihubungi.',
            )
          : t('The result comes in a moment.', 'Hasilnya muncul sebentar lagi.')
      }
    />
  );
}
