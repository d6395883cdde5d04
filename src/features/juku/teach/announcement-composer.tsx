import { textDraft } from '../../../core/data/draft';
import { Composer } from '../../../core/design/components/composer';
import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import { useNotifier, useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { jukuRepositoryProvider } from '../data/juku-repository';
import { classAnnouncementsProvider } from '../data/readings';
import { refusedInClass } from './refused-in-class';

/** By the class. */
const announcementDraft = textDraft('announcement');

/** Writes to all students of a class. What did not arrive stays to be sent again. */
export function AnnouncementComposer({
  classId,
  isOpen,
}: {
  classId: string;
  /** Nobody writes in a class that is closed. */
  isOpen: boolean;
}) {
  const t = useText();
  const scope = useScope();
  const [{ text }, draft] = useNotifier(announcementDraft(classId));
  const command = `juku:announce:${classId}`;
  const send = async () => {
    const sent = draft.seal();
    const answer = await runCommand(scope, command, {
      send: () => scope.read(jukuRepositoryProvider).postAnnouncement(classId, sent),
      failed: (failure) => refusedInClass(failure) ?? notSent,
    });
    if (answer?.is !== 'Ok') return;
    scope.control(announcementDraft(classId)).clear(sent);
    void scope.control(classAnnouncementsProvider(classId)).refresh();
  };
  return (
    <Composer
      text={text}
      hint={t('Write to all your students...', 'Tulis untuk semua murid...')}
      longest={4000}
      busy={useIsBusy(command)}
      disabled={!isOpen}
      onWrite={(written) => draft.write({ text: written })}
      onSend={() => void send()}
    />
  );
}

const notSent = both('The announcement was not sent', 'Pengumuman tidak terkirim');
