import { Button } from '../../../core/design/components/button';
import { EmptyStateView } from '../../../core/design/components/states';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';

/** For those who have left, were removed, or never belonged to it. */
export function NotInClass() {
  const t = useText();
  const router = useRouter();
  return (
    <EmptyStateView
      size="large"
      icon={lockIcon}
      title={t("You're not in this class", 'Kamu bukan anggota kelas ini')}
      action={
        <Button onTap={() => router.go(to('/juku'))}>{t('Back to Juku', 'Kembali ke Juku')}</Button>
      }
    />
  );
}
