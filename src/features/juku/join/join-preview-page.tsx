import { ReadingView } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { searchOffIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import type { JoinPreview } from '../data/joining';
import { joinPreviewProvider } from '../data/readings';
import { LoadTrouble } from '../pieces/load-trouble';
import { JoinAction } from './join-action';
import { JoinConsentNote } from './join-consent-note';
import { joinErrorText } from './join-texts';
import { useJoining } from './use-joining';

import styles from './join.module.css';

/** Whose class a code opens, before the learner joins it. */
export function JoinPreviewPage({ params: { code } }: { params: { readonly code: string } }) {
  const t = useText();
  const preview = joinPreviewProvider(code);
  const notFound = <ClassNotFoundView code={code} />;
  return (
    <PageFrame width="narrow">
      <BackLink fallback={to('/juku')} />
      <PageHeader title={t('Join', 'Gabung')} />
      <ReadingView
        of={preview}
        skeleton={<LoadingStateView label={t('Looking up the class', 'Mencari kelas')} showLabel />}
        missing={notFound}
        failed={() => <LoadTrouble of={preview} isForAll />}
      >
        {(found) => (found ? <JoinPreviewView preview={found} code={code} /> : notFound)}
      </ReadingView>
    </PageFrame>
  );
}

function JoinPreviewView({ preview, code }: { preview: JoinPreview; code: string }) {
  const t = useText();
  const { name, ownerName, studentCount, description, joinPolicy } = preview;
  const needsApproval = joinPolicy === 'codeApproval';
  const joining = useJoining(`juku:join:${code}`, (juku) => juku.joinClassByCode(code));
  return (
    <div className={styles.page}>
      <SurfaceCard>
        <div className={styles.door}>
          <h2>{name}</h2>
          <p className={styles.muted}>
            {t(
              `Sensei ${ownerName} · ${studentCount} enrolled`,
              `Sensei ${ownerName} · ${studentCount} murid`,
            )}
          </p>
          {description && <p>{description}</p>}
        </div>
      </SurfaceCard>
      <JoinConsentNote needsApproval={needsApproval} />
      <JoinAction
        label={
          needsApproval ? t('Request to join', 'Minta bergabung') : t('Join class', 'Gabung kelas')
        }
        joining={joining}
        explain={joinErrorText}
      />
    </div>
  );
}

function ClassNotFoundView({ code }: { code: string }) {
  const t = useText();
  const router = useRouter();
  return (
    <EmptyStateView
      size="large"
      icon={searchOffIcon}
      title={t('No open class uses this code', 'Tidak ada kelas aktif dengan kode ini')}
      body={t(
        `Check ${code} with your Sensei. An archived class can't be joined, even with the right code.`,
        `Cek lagi kode ${code} ke Sensei-mu. Kelas yang sudah diarsipkan tidak bisa diikuti, meski kodenya benar.`,
      )}
      action={
        <Button onTap={() => router.go(to('/juku'))}>{t('Back to Juku', 'Kembali ke Juku')}</Button>
      }
    />
  );
}
