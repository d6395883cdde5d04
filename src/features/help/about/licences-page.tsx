import { packages } from 'virtual:licences';

import { BackLink } from '../../../core/design/components/back-link';
import { ListRow } from '../../../core/design/components/card';
import { ExternalLink } from '../../../core/design/components/external-link';
import { LongList } from '../../../core/design/components/long-list';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useText } from '../../../core/text/language';

import styles from './about.module.css';

/** The licences of all that is built into the application. */
export function LicencesPage() {
  const t = useText();
  const overlays = useOverlays();
  const open = (one: (typeof packages)[number]) =>
    void overlays.sheet(one.name, () => <LicenceText {...one} />);
  return (
    <PageFrame>
      <BackLink label={t('About Velunkora', 'Tentang Velunkora')} fallback="/about" />
      <PageHeader
        title={t('Open-source licenses', 'Lisensi sumber terbuka')}
        subtitle={t(
          'The software, typefaces and drawings that Velunkora is built with.',
          'Perangkat lunak, jenis huruf, dan gambar yang dipakai untuk membuat Velunkora.',
        )}
        caption="源"
      />
      <LongList>
        {packages.map((one) => (
          <ListRow
            key={one.name}
            title={one.name}
            caption={`${one.version} · ${one.licence}`}
            onTap={() => open(one)}
          />
        ))}
      </LongList>
    </PageFrame>
  );
}

function LicenceText({ name, licence, homepage, text }: (typeof packages)[number]) {
  return (
    <SheetContent title={name}>
      {homepage && (
        <p>
          <ExternalLink href={homepage}>{homepage.replace(/^https?:\/\//, '')}</ExternalLink>
        </p>
      )}
      <pre className={styles.licence}>{text || licence}</pre>
    </SheetContent>
  );
}
