import { useGuestLessons } from '../../../core/account/guest-lessons';
import type { GuestLessonProgress } from '../../../core/account/guest-progress';
import { hadAccountHere } from '../../../core/account/had-account';
import { SignInProviderButtons } from '../../../core/account/sign-in-provider-buttons';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { PageFrame } from '../../../core/design/components/page-frame';
import { playCircleIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale } from '../../../core/text/language';
import { GuestLandingFeatures } from './guest-landing-features';
import { ShopEntrance } from './shop-entrance';

import styles from './guest-landing.module.css';

const onThisDevice = both(
  'So far your progress is saved on this device only. Sign up to keep it.',
  'Progresmu sejauh ini baru tersimpan di perangkat ini. Daftar supaya tidak hilang.',
);

const withoutAccount = both('Try without an account', 'Coba tanpa akun');

/** Tells those who have no account what this is, and lets them begin at once. */
export function GuestLandingPage() {
  const latest = useGuestLessons()[0];
  const hasAccount = useWatch(hadAccountHere);
  return (
    <>
      <ShopEntrance isForReturn={hasAccount} />
      <PageFrame width="wide">
        <div className={styles.landing}>
          {hasAccount ? <ReturnHero /> : <GuestLandingHero hasProgress={latest !== undefined} />}
          {latest && <GuestResumeCard latest={latest} />}
          <GuestLandingFeatures />
          <GuestLandingStats />
          <GuestSignUpCard hasProgress={latest !== undefined} />
        </div>
      </PageFrame>
    </>
  );
}

/** Who has begun goes on, rather than begin once more. */
function GuestLandingHero({ hasProgress }: { hasProgress: boolean }) {
  const t = useText();
  const router = useRouter();
  return (
    <section className={styles.hero}>
      <h1 tabIndex={-1}>
        {t(
          'Learn Japanese without losing what you learned',
          'Belajar bahasa Jepang tanpa kehilangan hafalan',
        )}
      </h1>
      <p>
        {t(
          'Start at hiragana, then move on to N5 kanji, vocabulary and grammar.',
          'Mulai dari hiragana, lalu lanjut ke kanji, kosakata, dan tata bahasa N5.',
        )}
      </p>
      <Button wide look={hasProgress ? 'line' : 'fill'} onTap={() => router.go(to('/kana'))}>
        {t(withoutAccount)}
      </Button>
      <Button wide look="plain" onTap={() => router.go(to('/auth/login'))}>
        {t('Have an account? Sign in', 'Sudah punya akun? Masuk')}
      </Button>
    </section>
  );
}

/** A session ends by itself after some weeks, and nobody should take what they learned for lost. */
function ReturnHero() {
  const t = useText();
  const router = useRouter();
  return (
    <section className={styles.hero}>
      <h1 tabIndex={-1}>{t("You're signed out", 'Kamu sudah keluar dari akun')}</h1>
      <p>{t('What you saved is still safe.', 'Yang sudah kamu simpan tetap aman.')}</p>
      <Button wide onTap={() => router.go(to('/auth/login'))}>
        {t('Sign in', 'Masuk')}
      </Button>
      <Button wide look="plain" onTap={() => router.go(to('/kana'))}>
        {t(withoutAccount)}
      </Button>
    </section>
  );
}

function GuestResumeCard({ latest: { slug, isFinished } }: { latest: GuestLessonProgress }) {
  const t = useText();
  const router = useRouter();
  // The path shows which lesson follows.
  const next = isFinished ? to('/learn') : to('/learn/lesson/:slug', { slug });
  return (
    <section className={styles.resume}>
      <h2>
        <Icon of={playCircleIcon} size={18} />
        {t('Welcome back, continue your lesson', 'Selamat datang kembali, lanjutkan pelajaranmu')}
      </h2>
      <p>{t(onThisDevice)}</p>
      <Button wide onTap={() => router.go(next)}>
        {t('Continue lesson', 'Lanjutkan pelajaran')}
      </Button>
    </section>
  );
}

function GuestLandingStats() {
  const t = useText();
  const locale = useUiLocale();
  const stats = [
    [formatCount(8800, locale), t('words in the dictionary', 'kata di kamus')],
    [t('N5 to N1', 'N5 sampai N1'), t('in quizzes and reading', 'di kuis dan bacaan')],
    [
      t('Timed', 'Terjadwal'),
      t('reviews arrive before you forget', 'review datang sebelum kamu lupa'),
    ],
  ];
  return (
    <dl className={styles.stats}>
      {stats.map(([value, label]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

function GuestSignUpCard({ hasProgress }: { hasProgress: boolean }) {
  const t = useText();
  const router = useRouter();
  return (
    <Card look="quiet">
      <div className={styles.signUp}>
        <h2>{t('Create a free account', 'Buat akun gratis')}</h2>
        <p>
          {hasProgress
            ? t(onThisDevice)
            : t(
                'Five steps through the main features, about ten minutes in all.',
                'Setelah itu, lima langkah mencoba fitur utama, kira-kira sepuluh menit.',
              )}
        </p>
        <SignInProviderButtons />
        <Button look="plain" wide onTap={() => router.go(to('/auth/login'))}>
          {t('Sign in with email', 'Masuk dengan email')}
        </Button>
      </div>
    </Card>
  );
}
