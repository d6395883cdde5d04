import { SettingValueText } from '../../../core/design/components/setting-row';
import { useText } from '../../../core/text/language';

/** What is set, or that nothing is. */
export function Value({ text }: { text: string | null | undefined }) {
  const t = useText();
  return <SettingValueText text={text || t('Not set', 'Belum diatur')} placeholder={!text} />;
}
