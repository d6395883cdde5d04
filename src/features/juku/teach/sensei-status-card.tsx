import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { addIcon, openInNewIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useScope } from '../../../core/state/react';
import { both, useText, useUiLocale, type Both } from '../../../core/text/language';
import type { JukuOverview } from '../data/overview';
import { openSenseiApplication } from './sensei-application';

import styles from './teach.module.css';

/** The way to a class of one's own, or how far the learner is on it. */
export function SenseiStatusCard({
  overview: { verifiedGuru, application },
}: {
  overview: JukuOverview;
}) {
  const t = useText();
  const router = useRouter();
  const scope = useScope();
  const locale = useUiLocale();
  if (verifiedGuru) {
    return (
      <Button wide look="tonal" icon={addIcon} onTap={() => router.go(to('/juku/new'))}>
        {t('Create Juku', 'Buat Juku')}
      </Button>
    );
  }
  const status = application?.status;
  const { title, body } = (status && decided[status]) ?? notApplied;
  return (
    <Card>
      <div className={styles.status}>
        <h2>{t(title)}</h2>
        <p>{t(body)}</p>
        {application?.decisionNote && <blockquote>{application.decisionNote}</blockquote>}
        {status !== 'pending' && (
          <Button
            look="line"
            icon={openInNewIcon}
            onTap={() => void openSenseiApplication(scope, locale)}
          >
            {t('Become a Sensei', 'Jadi Sensei')}
          </Button>
        )}
      </div>
    </Card>
  );
}

interface StatusText {
  readonly title: Both;
  readonly body: Both;
}

const notApplied: StatusText = {
  title: both('Teach your own class', 'Buka kelasmu sendiri'),
  body: both(
    'You need verified Sensei status to open a class. Apply with a short note on why you want to teach.',
    'Membuka kelas perlu status Sensei terverifikasi. Ajukan diri dengan menulis alasan singkat kenapa kamu ingin mengajar.',
  ),
};
const notApproved: StatusText = {
  title: both('Not approved this time', 'Pengajuanmu belum lolos'),
  body: both(
    'Rewrite your motivation and apply again whenever you like.',
    'Tulis ulang motivasimu dan ajukan lagi kapan saja.',
  ),
};
const decided: { readonly [status: string]: StatusText | undefined } = {
  pending: {
    title: both('Your application is with an admin', 'Pengajuanmu sedang ditinjau admin'),
    body: both(
      "You'll get a notification when an admin decides. The Create Juku button shows up here once you're approved.",
      'Kamu akan dapat notifikasi begitu admin memutuskan. Tombol Buat Juku muncul di sini setelah disetujui.',
    ),
  },
  rejected: notApproved,
  revoked: notApproved,
};
