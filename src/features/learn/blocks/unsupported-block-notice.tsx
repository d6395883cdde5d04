import { helpIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import { LessonNoticeCard } from './lesson-notice-card';

/** Stands for a block that this version cannot show; the rest of the lesson goes on. */
export function UnsupportedBlockNotice() {
  const t = useText();
  return (
    <LessonNoticeCard
      icon={helpIcon}
      title={t(
        "This part can't be shown. Carry on below",
        'Bagian ini gagal ditampilkan. Lanjut ke bawah',
      )}
      body={t(
        'This part needs a newer version of the app. Update the app to see it.',
        'Bagian ini butuh versi aplikasi yang lebih baru. Perbarui aplikasinya untuk melihatnya.',
      )}
    />
  );
}
