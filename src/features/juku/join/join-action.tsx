import { sessionProvider } from '../../../core/account/session';
import { Button } from '../../../core/design/components/button';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText, type Both } from '../../../core/text/language';
import type { CurrentClassRef } from '../data/joining';
import { jukuEntryProvider } from '../data/readings';
import type { ClassroomErrorCode } from '../data/refusal';
import { PendingRequestCard } from '../entry/pending-request-card';
import { alreadyEnrolledText } from './join-texts';
import type { Joining } from './use-joining';

import styles from './join.module.css';

/** What a learner can do before a class: join it, sign in first, or see to the class in the way. */
export function JoinAction({
  label,
  joining: { isBusy, currentClass, refusal, join, forgetRefusal },
  explain,
}: {
  label: string;
  joining: Joining;
  explain: (refusal: ClassroomErrorCode) => Both;
}) {
  const t = useText();
  const router = useRouter();
  const isSignedIn = useWatch(sessionProvider, (session) => session.is === 'active');
  const request = useWatch(jukuEntryProvider, ({ known }) => known?.value.pendingRequest);
  if (currentClass && request?.classroomId === currentClass.currentClassId) {
    return <PendingRequestCard request={request} onCancelled={forgetRefusal} />;
  }
  if (currentClass) return <AlreadyEnrolledNotice current={currentClass} />;
  if (!isSignedIn) {
    return (
      <Button wide onTap={() => router.go(to('/auth/login'))}>
        {t('Sign in', 'Masuk')}
      </Button>
    );
  }
  return (
    <>
      <Button wide busy={isBusy} onTap={() => void join()}>
        {isBusy ? t('Joining...', 'Bergabung...') : label}
      </Button>
      <p role="alert" className={styles.refusal}>
        {refusal && t(explain(refusal))}
      </p>
    </>
  );
}

function AlreadyEnrolledNotice({ current }: { current: CurrentClassRef }) {
  const t = useText();
  const router = useRouter();
  const open = () => void router.push(to('/juku/:classId', { classId: current.currentClassId }));
  return (
    <div className={styles.enrolled}>
      <p role="alert" className={styles.refusal}>
        {t(alreadyEnrolledText)}
      </p>
      <Button look="tonal" wide onTap={open}>
        {t('Go to my class', 'Ke kelasku')}
      </Button>
      <p className={styles.muted}>{current.currentClassName}</p>
    </div>
  );
}
