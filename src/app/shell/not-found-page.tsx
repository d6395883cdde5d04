/*
 * Shows a fixed notice, in the learner's language, that the page does not exist, with one button
 * that leads home through the router. It takes no props and does not look at the path that was
 * asked for, so the words are the same wherever screenOf falls back to it.
 */
import { Button } from '../../core/design/components/button';
import { PageFrame } from '../../core/design/components/page-frame';
import { EmptyStateView } from '../../core/design/components/states';
import { searchOffIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useText } from '../../core/text/language';

export function NotFoundPage() {
  const t = useText();
  const router = useRouter();
  return (
    <PageFrame width="narrow" layout="gate">
      <EmptyStateView
        icon={searchOffIcon}
        watermark="無"
        title={t('Page Not Found', 'Halaman tidak ditemukan')}
        body={t(
          "The page you're looking for doesn't exist or has moved.",
          'Halaman yang kamu cari tidak ada atau mungkin sudah dipindah.',
        )}
        action={<Button onTap={() => router.go(to('/'))}>{t('Home', 'Beranda')}</Button>}
      />
    </PageFrame>
  );
}
