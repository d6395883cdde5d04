import { BackLink } from '../../core/design/components/back-link';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { EmptyStateView } from '../../core/design/components/states';
import { constructionIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { both, useText } from '../../core/text/language';
import { destinationForPath } from './sections';

/** For what exists on the web site only. */
export function WebOnlyNotice({ pattern }: { pattern: string }) {
  const t = useText();
  // The match is exact, so a pattern that no menu lists gives null; the header is then left out
  // and the construction icon is used.
  const destination = destinationForPath(pattern);
  return (
    <PageFrame>
      <BackLink fallback={to('/practice')} />
      {destination && <PageHeader title={t(destination.label)} icon={destination.icon} />}
      <EmptyStateView
        size="large"
        surface="dashed"
        bodyGuidedOnly
        icon={destination?.icon ?? constructionIcon}
        title={t('Not in the app yet', 'Belum ada di aplikasi')}
        body={t(globalThis.phone ? onTheWebsite : notYet)}
      />
    </PageFrame>
  );
}

/**
 * Declared below the component, which works because it is read at render, after the module has
 * been evaluated.
 */
const onTheWebsite = both(
  "This part isn't in the Android app yet. You can use it on the Velunkora website today.",
  'Bagian ini belum ada di aplikasi Android, tapi sudah bisa dipakai di situs web Velunkora.',
);
const notYet = both(
  'This part is still being made. Everything else under Practice is there.',
  'Bagian ini masih dibuat. Semua yang lain di Latihan sudah bisa dipakai.',
);
