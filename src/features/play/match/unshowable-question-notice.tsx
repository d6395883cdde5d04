import { StudySheet } from '../../../core/design/components/study-sheet';
import { helpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';

export function UnshowableQuestionNotice() {
  const t = useText();
  return (
    <StudySheet>
      <Icon of={helpIcon} size={28} />
      <p>
        {t(
          "This question can't be shown. The next one appears when its time runs out.",
          'Soal ini tidak bisa ditampilkan. Soal berikutnya muncul saat waktunya habis.',
        )}
      </p>
    </StudySheet>
  );
}
