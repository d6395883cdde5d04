import { Verdict } from '../design/components/verdict';
import { scheduleSendIcon } from '../design/icons/catalogue';
import { useText } from '../text/language';

/** In the place of a verdict that the server has yet to give. The answer goes out by itself. */
export function VerdictLater() {
  const t = useText();
  return (
    <Verdict
      look="band"
      result="info"
      icon={scheduleSendIcon}
      title={t('Your answer is safe on this phone', 'Jawabanmu aman di ponsel')}
      note={t('It is checked once there is a signal.', 'Diperiksa begitu ada sinyal.')}
    />
  );
}
