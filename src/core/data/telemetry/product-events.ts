import type { JsonObject } from '../../records/json/values';

type GuestTrySurface = 'quiz';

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

export const signupStartedEvent = (provider: string) =>
  event('signup_started', 'acquisition', { provider });

export const signupCompletedEvent = (provider: string, country: string | null, locale: string) =>
  event('signup_completed', 'acquisition', { provider, country, locale });

export const sessionStartedEvent = (surface: string) =>
  event('session_started', 'habit', { surface });
