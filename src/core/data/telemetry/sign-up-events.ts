/*
 * Gives the sign-in code a tracker whose two callbacks build the matching product event and pass
 * it to the telemetry emitter, which returns at once, so signing up does not wait for statistics.
 */
import type { SignUpTracker } from '../../account/provider-sign-in';
import type { Ref } from '../../state/ref';
import { signupCompletedEvent, signupStartedEvent } from './product-events';
import { telemetryEmitterProvider } from './providers';

/** Tells the statistics of new accounts. */
export function signUpEvents(ref: Ref): SignUpTracker {
  const emitter = ref.watch(telemetryEmitterProvider);
  return {
    signupStarted: (provider) => emitter.trackEvent(signupStartedEvent(provider)),
    signupCompleted: (...account) => emitter.trackEvent(signupCompletedEvent(...account)),
  };
}
