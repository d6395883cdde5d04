import { headphonesIcon, playCircleIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonNoticeCard } from './lesson-notice-card';
import { recordingNotice } from './recording-notice';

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
