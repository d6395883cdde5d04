import { both, useText, type Both } from '../../text/language';
import { constructionIcon } from '../icons/catalogue';
import { PageFrame, PageHeader } from './page-frame';
import { EmptyStateView } from './states';

/** Stands where a page is still being built, and says so. */
export function comingPage(en: string, id: string, caption?: string) {
  const title = both(en, id);
  return function ComingPage() {
    return <Coming title={title} {...(caption ? { caption } : {})} />;
  };
}

function Coming({ title, caption }: { title: Both; caption?: string }) {
  const t = useText();
  return (
    <PageFrame>
      <PageHeader title={t(title)} {...(caption ? { caption } : {})} />
      <EmptyStateView
        surface="dashed"
        icon={constructionIcon}
        title={t('This part is still being built', 'Bagian ini masih dibangun')}
        body={t(
          'It will be here in one of the next versions.',
          'Nanti ada di salah satu versi berikutnya.',
        )}
      />
    </PageFrame>
  );
}
