/*
 * Draws one button for each outside provider and hands the tap to the sign-in launcher. Which
 * buttons appear follows `authProvidersProvider`: without an answer all are laid out and those
 * outside the defaults are invisible, and with one the refused providers are left out. The
 * launcher's state comes back as `isBusy` and `asked`, which mark the tapped button as busy and
 * disable the others.
 */
import { useEffect } from 'react';

import { Button } from '../design/components/button';
import { codeIcon, forumIcon } from '../design/icons/catalogue';
import { usePageShown } from '../router/context';
import { useNotifier, useWatch } from '../state/react';
import { useText } from '../text/language';
import { AuthProviderId } from './auth-callback';
import { defaultSignInProviders } from './auth-repository';
import { authProvidersProvider, signInLauncherProvider } from './provider-sign-in';

import styles from './sign-in-provider-buttons.module.css';

const googleIcon =
  '<svg viewBox="0 0 24 24"><text x="12" y="19" text-anchor="middle" font-size="20" font-weight="800">G</text></svg>';

const marks = {
  google: { name: 'Google', icon: googleIcon },
  discord: { name: 'Discord', icon: forumIcon },
  github: { name: 'GitHub', icon: codeIcon },
} as const;

/**
 * The outside accounts that the server accepts. `onAsked` follows as soon as the browser was asked to open.
 * Until the server has answered, the others keep their places free, so that nothing below moves.
 */
export function SignInProviderButtons({ onAsked }: { onAsked?: () => void }) {
  const t = useText();
  const offered = useWatch(authProvidersProvider);
  const [{ isBusy, provider: asked }, launcher] = useNotifier(signInLauncherProvider);
  const isShown = usePageShown();
  // Only the cleanup does anything: it runs when a shown page is hidden or removed, and gives up a
  // sign-in that was still waiting. Becoming shown calls nothing.
  useEffect(() => (isShown ? () => launcher.giveUp() : undefined), [isShown, launcher]);
  return (
    <div className={styles.buttons}>
      {AuthProviderId.members
        .filter((provider) => !offered || offered[provider])
        .map((provider) => (
          <Button
            key={provider}
            wide
            style={{
              visibility: (offered ?? defaultSignInProviders)[provider] ? 'visible' : 'hidden',
            }}
            look={provider === 'google' ? 'fill' : 'line'}
            icon={marks[provider].icon}
            busy={isBusy && provider === asked}
            disabled={isBusy && provider !== asked}
            onTap={() => {
              // Not awaited, so `onAsked` runs within the same tap and cannot tell whether a
              // browser did open. A failure shows in the launcher's state instead.
              void launcher.startSignIn(provider);
              onAsked?.();
            }}
          >
            {t(`Continue with ${marks[provider].name}`, `Lanjutkan dengan ${marks[provider].name}`)}
          </Button>
        ))}
    </div>
  );
}
