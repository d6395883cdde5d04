import type { ApiFailure } from '../../network/failure';
import { waitOf } from '../../network/throttle-refusal';
import { both, useText } from '../../text/language';
import { errorCopyFor } from '../error-copy';
import { useRetryOnline } from '../use-retry-online';
import { Button } from './button';
import { CooldownNotice } from './cooldown';
import { TroubleView } from './trouble-view';

interface ErrorStateProps {
  readonly failure: ApiFailure;
  readonly onRetry?: (() => void) | undefined;
  readonly onSignIn?: (() => void) | undefined;
  readonly onGoHome?: (() => void) | undefined;
  readonly titleOverride?: string | undefined;
  readonly bodyOverride?: string | undefined;
}

/** What went wrong, what it means for the learner, and the one thing to do about it. */
export function ErrorStateView(props: ErrorStateProps) {
  const { failure, titleOverride, bodyOverride } = props;
  const t = useText();
  useRetryOnline(failure.is === 'network', props.onRetry);
  if (failure.is === 'cancelled') return null;
  const copy = errorCopyFor(failure);
  const body = bodyOverride ?? (copy.body && t(copy.body));
  const wait = waitOf(failure);
  const action = {
    retry: props.onRetry,
    signIn: props.onSignIn,
    goHome: props.onGoHome,
    none: undefined,
  }[copy.action];
  return (
    <TroubleView
      icon={copy.icon}
      tone={copy.tone}
      title={titleOverride ?? t(copy.title)}
      body={body}
    >
      {wait !== null && <CooldownNotice retryAfter={wait} />}
      {action && copy.action !== 'none' && <Button onTap={action}>{t(labels[copy.action])}</Button>}
    </TroubleView>
  );
}

const labels = {
  retry: both('Try again', 'Coba lagi'),
  signIn: both('Sign in', 'Masuk'),
  goHome: both('Go home', 'Ke beranda'),
};
