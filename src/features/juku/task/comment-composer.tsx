import { ComposerBar } from '../../../core/design/components/composer';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useNotifier, useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { useIsClosed } from '../pieces/closed-class';
import { commentCommand, commentDraft, postComment, type TaskPlace } from './task-commands';

const longest = 1000;

/** The foot of the page of a task. What was written stays until it has arrived. */
export function CommentComposer({ place, onPosted }: { place: TaskPlace; onPosted: () => void }) {
  const t = useText();
  const scope = useScope();
  const [{ text }, draft] = useNotifier(commentDraft(place.assignmentId));
  const isBusy = useIsBusy(commentCommand(place));
  const isClosed = useIsClosed(place.classId);
  if (isClosed && text === '') return null;
  const send = async () => {
    if (await postComment(scope, place)) onPosted();
  };
  return (
    <ComposerBar
      text={text}
      longest={longest}
      hint={t('Write a comment...', 'Tulis komentar...')}
      action={t('Send comment', 'Kirim komentar')}
      busy={isBusy}
      disabled={isClosed}
      onWrite={(written) => draft.write({ text: written })}
      onSend={() => void send()}
    />
  );
}
