/*
 * Builds the product events that the emitter sends, as plain values without side effects. The
 * builders fix the name and stage of an event and leave the caller its properties, whose narrow
 * types let the compiler refuse an unknown surface or provider. Property names must pass the
 * emitter's list of forbidden keys, or they are dropped on the way.
 */
import type { AuthProviderId } from '../../account/auth-callback';
import type { UiLocale } from '../../models/account';
import type { JsonObject } from '../../records/json/values';

type GuestTrySurface = 'quiz';
type SessionSurface = 'discovery' | 'quiz' | 'reading' | 'translate' | 'word_practice';

type ProductEventStage = 'acquisition' | 'habit';

/** A moment on a learner's way that helps to make the application better. */
export interface ProductEvent {
  readonly name: string;
  readonly stage: ProductEventStage;
  readonly properties: JsonObject;
}

const event = (name: string, stage: ProductEventStage, properties: JsonObject): ProductEvent => ({
  name,
  stage,
  properties,
});

export const guestTryEvent = (surface: GuestTrySurface) =>
  event('guest_try', 'acquisition', { surface });

export const signupStartedEvent = (provider: AuthProviderId) =>
  event('signup_started', 'acquisition', { provider });

/**
 * The parameter order is also that of the sign-up tracker, which passes its arguments straight
 * through.
 */
export const signupCompletedEvent = (
  provider: AuthProviderId,
  country: string | null,
  locale: UiLocale,
) => event('signup_completed', 'acquisition', { provider, country, locale });

export const sessionStartedEvent = (surface: SessionSurface) =>
  event('session_started', 'habit', { surface });
