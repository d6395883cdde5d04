import type { TelemetryEnvelope } from '../../../core/data/telemetry/telemetry-context';
import type { Router } from '../../../core/router/router';

const longest = 120;

/** What helps the team to find a fault: on what, and where, the learner saw it. */
export function buildFeedbackClientContext(
  envelope: TelemetryEnvelope,
): Readonly<Record<string, string>> {
  const { appVersion } = envelope;
  const facts = {
    appVersion: appVersion === '0.0.0' ? null : appVersion, // the build does not know its own yet
    appBuild: String(envelope.buildNumber),
    platform: 'android',
    osVersion: envelope.osVersion,
    deviceModel: envelope.deviceModel,
    locale: envelope.locale,
    route: envelope.route,
    connection: envelope.connectivity,
  };
  const told = Object.entries(facts).map(([key, value]) => [
    key,
    (value ?? '').trim().slice(0, longest),
  ]);
  return Object.fromEntries(told.filter(([, value]) => value !== ''));
}

/** Where the learner was before they came here. An invitation is a secret, and stays out. */
export function placeBeforeFeedback({ trail }: Pick<Router, 'trail'>): string | null {
  const place = trail.find(({ path }) => !/^\/feedback(\/|$)/.test(path));
  if (!place) return null;
  return /:(token|code)$/.test(place.pattern) ? place.pattern : place.path;
}
