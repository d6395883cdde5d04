import { Button } from '../design/components/button';
import {
  boltIcon,
  localFireDepartmentIcon,
  personAddIcon,
  trendingUpIcon,
} from '../design/icons/catalogue';
import { Icon } from '../design/icons/icon';
import { both, useText } from '../text/language';

import styles from './guest-notices.module.css';

const benefits = [
  { icon: boltIcon, text: both('XP that counts', 'XP-nya tercatat') },
  { icon: localFireDepartmentIcon, text: both('Your streak keeps going', 'Streak tetap jalan') },
  {
    icon: trendingUpIcon,
    text: both('Progress on every device', 'Progres ada di semua perangkat'),
  },
];

/** Tells guests what an account would change, before they begin. */
export function GuestPracticeBanner({ onSignIn }: { onSignIn: () => void }) {
  const t = useText();
  return (
    <section className={styles.banner}>
      <h2 className={styles.title}>
        <Icon of={personAddIcon} size={20} />
        {t("You're trying Velunkora as a guest", 'Kamu mencoba Velunkora sebagai tamu')}
      </h2>
      <p className={styles.text}>
        {t(
          "Guests get a small slice of N5. You'll see your score, but XP and progress aren't saved.",
          'Sebagai tamu, kamu mendapat sebagian kecil materi N5. Skormu tetap muncul, tapi XP dan progres tidak tersimpan.',
        )}
      </p>
      <ul className={styles.benefits}>
        {benefits.map(({ icon, text }) => (
          <li key={text.en}>
            <Icon of={icon} size={14} />
            {t(text)}
          </li>
        ))}
      </ul>
      <SignInToSave onSignIn={onSignIn} />
    </section>
  );
}

/** Tells guests what became of their result. */
export function GuestResultNotice({ onSignIn }: { onSignIn?: (() => void) | undefined }) {
  const t = useText();
  return (
    <section className={styles.result}>
      <p>
        {t(
          "This result wasn't saved because you aren't signed in. Sign in to keep XP, streak and progress from your next session.",
          'Hasil ini tidak tersimpan karena kamu belum masuk. Setelah masuk, XP, streak, dan progres dari sesi berikutnya ikut tercatat.',
        )}
      </p>
      {onSignIn && <SignInToSave onSignIn={onSignIn} />}
    </section>
  );
}

/** Not filled: the practice itself is what the page is for. */
function SignInToSave({ onSignIn }: { onSignIn: () => void }) {
  const t = useText();
  return (
    <Button wide look="tonal" onTap={onSignIn}>
      {t('Sign in to save', 'Masuk untuk menyimpan progres')}
    </Button>
  );
}
