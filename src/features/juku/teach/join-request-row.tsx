import { Button } from '../../../core/design/components/button';
import { PersonRow } from '../../../core/design/components/person-row';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { ClassJoinRequest } from '../data/students';
import { decideRequest, requestCommand } from './roster-commands';

import styles from './teach.module.css';

export function JoinRequestRow({
  classId,
  request,
}: {
  classId: string;
  request: ClassJoinRequest;
}) {
  const t = useText();
  const scope = useScope();
  const isBusy = useIsBusy(requestCommand(request));
  const { displayName } = request;
  return (
    <div className={styles.request}>
      <PersonRow person={{ displayName, avatarUrl: null }} />
      <div className={styles.decision}>
        <Button
          look="plain"
          disabled={isBusy}
          onTap={() => void decideRequest(scope, classId, request, false)}
        >
          {t('Reject', 'Tolak')}
        </Button>
        <Button busy={isBusy} onTap={() => void decideRequest(scope, classId, request, true)}>
          {t('Approve', 'Setujui')}
        </Button>
      </div>
    </div>
  );
}
