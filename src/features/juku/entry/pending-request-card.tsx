/*
 * Shows a request to join that still waits, with a button to take it back. Cancelling goes through
 * `leaveClass`, the same call that leaves a class, wrapped in a command that holds the messages
 * for success and failure. After success the caller is told first and the overview is then read
 * again.
 */
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { hourglassTopIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { leaveClass } from '../data/leaving';
import type { PendingClassRequest } from '../data/overview';
import { jukuEntryProvider } from '../data/readings';

import styles from './entry.module.css';

/** The learner has asked to join, and the Sensei has not decided. */
export function PendingRequestCard({
  request,
  onCancelled,
}: {
  request: PendingClassRequest;
  onCancelled?: () => void;
}) {
  const t = useText();
  const scope = useScope();
  const { classroomId, name } = request;
  // Sending and the busy state of the button meet through this key, so both must use the same one.
  // The class id keeps requests to different classes apart.
  const command = `juku:request:${classroomId}`;
  const cancel = async () => {
    const answer = await runCommand(scope, command, {
      send: () => leaveClass(scope, classroomId),
      done: both(`Request to ${name} cancelled`, `Permintaan ke ${name} dibatalkan`),
      failed: both(
        'The request is still open. Try again.',
        'Permintaannya masih terbuka. Coba lagi.',
      ),
    });
    // Stops on a failure and also when the command gives no answer at all, so `onCancelled` runs
    // only after a real cancellation.
    if (answer?.is !== 'Ok') return;
    onCancelled?.();
    // `leaveClass` has already taken the request out of the overview at hand; this asks the server
    // for its current state.
    await scope.control(jukuEntryProvider).refresh();
  };
  return (
    <Card edge="accent">
      <div className={styles.card}>
        <h2 className={styles.waiting}>
          <Icon of={hourglassTopIcon} size={20} />
          {t(`Request sent to ${name}`, `Permintaan terkirim ke ${name}`)}
        </h2>
        <p className={styles.muted}>
          {t(
            'While this waits, it counts as your one class. Cancel it to join a different one.',
            'Selama menunggu, permintaan ini dihitung sebagai satu-satunya kelasmu. Batalkan kalau mau gabung kelas lain.',
          )}
        </p>
        <div className={styles.cancel}>
          <Button look="plain" busy={useIsBusy(command)} onTap={() => void cancel()}>
            {t('Cancel request', 'Batalkan permintaan')}
          </Button>
        </div>
      </div>
    </Card>
  );
}
