import { headphonesIcon, playCircleIcon } from '../../../core/design/icons/catalogue';
import { both, useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonNoticeCard } from './lesson-notice-card';

/** Why a recording cannot be played here. */
export const recordingNotice = (online: boolean) =>
  online
    ? both(
        'This part plays on the Velunkora website for now.',
        'Untuk sementara, bagian ini hanya bisa diputar di situs Velunkora.',
      )
    : both(
        'This needs a connection and has not been downloaded to this phone.',
        'Bagian ini butuh koneksi dan belum pernah diunduh ke ponsel.',
      );

export function AudioNotice({ block, context }: LessonBlockViewProps<'AudioBlock'>) {
  const t = useText();
  return (
    <LessonNoticeCard
      icon={headphonesIcon}
      title={block.label ?? t('Listen and pick', 'Dengarkan lalu pilih')}
      body={t(recordingNotice(context.online))}
    />
  );
}

export function VideoNotice({ block, context }: LessonBlockViewProps<'VideoBlock'>) {
  const t = useText();
  return (
    <LessonNoticeCard
      icon={playCircleIcon}
      title={block.title ?? 'Video'}
      body={t(recordingNotice(context.online))}
    />
  );
}
