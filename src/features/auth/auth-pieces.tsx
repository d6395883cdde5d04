import type { KeyboardEvent, ReactNode } from 'react';

import { isSignedOut } from '../../core/account/account';
import type { AuthFormState } from '../../core/account/auth-forms';
import { sessionProvider } from '../../core/account/session';
import { Button, type ButtonProps } from '../../core/design/components/button';
import { TextField, type TextFieldProps } from '../../core/design/components/text-field';
import { errorIcon, infoIcon } from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useWatch } from '../../core/state/react';
import { useText, type Both } from '../../core/text/language';

import styles from './auth-page.module.css';

/** Sends on the done key and on its button. The fields inside can be filled by a password manager. */
export function AuthForm({
  state,
  message,
  look = 'fill',
  buttonLabel,
  onSubmit,
  children,
}: {
  state: AuthFormState;
  /** Why it was not taken. */
  message: Both | null;
  look?: ButtonProps['look'];
  buttonLabel: string;
  onSubmit: () => void;
  children: ReactNode;
}) {
  const t = useText();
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
      {message && (
        <AuthMessage key={state.tries} kind="error">
          {t(message)}
        </AuthMessage>
      )}
      <Button type="submit" look={look} wide busy={state.isSubmitting}>
        {buttonLabel}
      </Button>
    </form>
  );
}

type AuthFieldProps = TextFieldProps & {
  /** What its action key does: go to the next field, or send the form. */
  readonly action?: 'next' | 'done';
};

export function AuthField({ action = 'done', ...field }: AuthFieldProps) {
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

export function EmailField(field: Omit<AuthFieldProps, 'label'>) {
  const t = useText();
  return (
    <AuthField
      label={t('Email', 'Alamat email')}
      placeholder={t('name@example.com', 'nama@contoh.com')}
      type="email"
      name="email"
      autoComplete="username"
      {...field}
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
