import type { KeyboardEvent, ReactNode } from 'react';

import { isSignedOut } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { TextField, type TextFieldProps } from '../../core/design/components/text-field';
import { errorIcon, infoIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';

import styles from './auth-page.module.css';

/** Sends on the done key and on its button. The fields inside can be filled by a password manager. */
export function AuthForm({ onSubmit, children }: { onSubmit: () => void; children: ReactNode }) {
  return (
    <form
      noValidate
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
    </form>
  );
}

/** A field of a sign-in form. Its action key goes to the next field, or sends the form. */
export function AuthField({
  action = 'done',
  ...field
}: TextFieldProps & { readonly action?: 'next' | 'done' }) {
  return (
    <TextField
      autoCapitalize="off"
      autoCorrect="off"
      spellCheck={false}
      {...field}
      enterKeyHint={action}
      onKeyDown={action === 'next' ? goToNextField : undefined}
    />
  );
}

function goToNextField(event: KeyboardEvent<HTMLInputElement>): void {
  if (event.key !== 'Enter') return;
  event.preventDefault();
  const { form } = event.currentTarget;
  const fields = Array.from(form?.querySelectorAll('input') ?? []);
  fields[fields.indexOf(event.currentTarget) + 1]?.focus();
}

export function AuthMessage({ kind, children }: { kind: 'error' | 'info'; children: ReactNode }) {
  return (
    <div className={styles.message} data-kind={kind} role={kind === 'error' ? 'alert' : 'status'}>
      <Icon of={kind === 'error' ? errorIcon : infoIcon} size={20} />
      <p>{children}</p>
    </div>
  );
}

export function AuthDivider() {
  const t = useText();
  return <div className={styles.divider}>{t('or', 'atau')}</div>;
}

/** The sign-in waits below as it was left. Who has signed in came from elsewhere, and returns there. */
export function BackToSignInButton() {
  const t = useText();
  const router = useRouter();
  const needsSignIn = useWatch(sessionProvider, isSignedOut);
  const leave = () => {
    const place = to(needsSignIn ? '/auth/login' : '/');
    const isBelow = !needsSignIn || router.trail[1]?.path === place;
    if (isBelow && router.canPop) router.pop();
    else router.go(place);
  };
  return (
    <Button look="plain" wide onTap={leave}>
      {needsSignIn ? t('Back to sign in', 'Kembali ke halaman masuk') : t('Back', 'Kembali')}
    </Button>
  );
}

export function BackToHomeButton() {
  const t = useText();
  const router = useRouter();
  return (
    <Button look="plain" onTap={() => router.go(to('/'))}>
      {t('Back to home', 'Kembali ke beranda')}
    </Button>
  );
}

export function OpenAccountSettingsButton() {
  const t = useText();
  const router = useRouter();
  return (
    <Button wide onTap={() => router.go(to('/settings/account'))}>
      {t('Open Settings', 'Buka Pengaturan')}
    </Button>
  );
}
