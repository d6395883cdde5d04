import { Composer } from '../../../core/design/components/composer';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { commentCommand, postComment, type TaskPlace } from './task-commands';

import styles from './task.module.css';

export function CommentComposer({ place }: { place: TaskPlace }) {
  const t = useText();
  const scope = useScope();
  return (
    <div className={styles.bar}>
      <Composer
        hint={t('Write a comment...', 'Tulis komentar...')}
        busy={useIsBusy(commentCommand(place))}
        onSend={(text) => postComment(scope, place, text)}
      />
    </div>
  );
}
