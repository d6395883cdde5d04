import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { personAddIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { befriendCommand, sendFriendRequest, type Acquaintance } from './befriending';

import styles from './search.module.css';

/** On the profile of somebody who is not a friend yet. */
export function AddFriendButton({ person }: { person: Acquaintance }) {
  const t = useText();
  const scope = useScope();
  const isBusy = useIsBusy(befriendCommand(person));
  const [isSent, setSent] = useState(false);
  const add = async () => {
    const answer = await sendFriendRequest(scope, person);
    if (answer?.is === 'Ok') setSent(true);
  };
  if (isSent) return <p className={styles.sent}>{t('Request sent', 'Permintaan terkirim')}</p>;
  return (
    <Button wide icon={personAddIcon} busy={isBusy} onTap={() => void add()}>
      {t('Add friend', 'Tambah teman')}
    </Button>
  );
}
