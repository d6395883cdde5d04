import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { MascotIntensity } from '../models/mascot';
import { ApiFailure } from '../network/failure';
import { enumeration } from '../records/enumeration';
import { wholeOrNull } from '../records/json/parse';
import { clamped, from, lenientReader, or, type Rule } from '../records/json/readers';
import { booleanOrNull, textOrNull } from '../records/json/values';
import { duration, flag, int, optional, text, textOf, time, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import { timeText } from '../records/time';

/** Where a loaded client configuration came from. */
const ClientConfigSource = enumeration('ClientConfigSource', ['network', 'fallback']);
type ClientConfigSource = OneOf<typeof ClientConfigSource>;

/** What the server sets for all clients, by the server's own names. */
export class ClientConfig extends record('ClientConfig', {
  'client.toast.duration': duration,
  'client.notifications.pollIntervalMs': duration,
  'client.maintenance.pollIntervalMs': duration,
  'client.play.pollIntervalMs': duration,
  'client.search.debounceMs': duration,
  'client.username.minLength': int,
  'client.username.maxLength': int,
  'client.help.enabled': flag,
  'client.help.toursEnabled': flag,
  'client.help.whatsNewLatestId': text,
  'client.mascot.enabled': flag,
  'client.mascot.animationsEnabled': flag,
  'client.mascot.memesEnabled': flag,
  'client.mascot.heroMomentsEnabled': flag,
  'client.mascot.intensityCeiling': MascotIntensity,
  'client.mascot.fxMaxParticles': int,
  minSupportedBuild: optional(int),
  'mobile.minSupportedVersion': optional(text),
  'mobile.updateUrl': text,
  'mobile.enabled': flag,
  'notifications.push.reminderHour': int,
}) {
  toJson() {
    const { minSupportedBuild: _, ...json } = this;
    return { ...json, 'mobile.minSupportedVersion': json['mobile.minSupportedVersion'] ?? '' };
  }

  toString() {
    return `ClientConfig(${textOf(this.toJson())})`;
  }
}

const whole = (otherwise: number, least: number, most: number): Rule<number> =>
  clamped(or(wholeOrNull, otherwise), least, most);
const switched = (otherwise: boolean) => or(booleanOrNull, otherwise);

const minimum = 'mobile.minSupportedVersion';

export const readClientConfig = lenientReader(ClientConfig, {
  'client.toast.duration': whole(4000, 500, 60_000),
  'client.notifications.pollIntervalMs': whole(30_000, 5000, 600_000),
  'client.maintenance.pollIntervalMs': whole(60_000, 15_000, 600_000),
  'client.play.pollIntervalMs': whole(30_000, 5000, 600_000),
  'client.search.debounceMs': whole(300, 0, 5000),
  'client.username.minLength': whole(3, 2, 20),
  'client.username.maxLength': whole(20, 3, 20),
  'client.help.enabled': switched(true),
  'client.help.toursEnabled': switched(true),
  'client.help.whatsNewLatestId': or(textOrNull, ''),
  'client.mascot.enabled': switched(true),
  'client.mascot.animationsEnabled': switched(true),
  'client.mascot.memesEnabled': switched(true),
  'client.mascot.heroMomentsEnabled': switched(false),
  'client.mascot.intensityCeiling': or(MascotIntensity.fromWire, 'hype'),
  'client.mascot.fxMaxParticles': whole(36, 0, 120),
  // The server sends a build number or a version under one name.
  minSupportedBuild: from(minimum, wholeOrNull),
  'mobile.minSupportedVersion': textOrNull,
  'mobile.updateUrl': or(textOrNull, ''),
  'mobile.enabled': switched(true),
  'notifications.push.reminderHour': whole(19, 0, 23),
});

export const defaultClientConfig = readClientConfig({ [minimum]: '0.0.0' });

/** A configuration, and how it came here. */
export class ClientConfigSnapshot extends record('ClientConfigSnapshot', {
  config: ClientConfig,
  source: ClientConfigSource,
  hash: optional(text),
  at: optional(time),
  /** Of the last read that failed. */
  failure: optional(ApiFailure),
}) {
  toString() {
    const at = this.at && timeText(this.at);
    return `ClientConfigSnapshot(${this.source}, hash: ${this.hash}, at: ${at})`;
  }
}

export const builtInSnapshot = new ClientConfigSnapshot({
  config: defaultClientConfig,
  source: 'fallback',
});

/** The same for equal contents, however they were written. */
export const clientConfigHash = (data: unknown): string =>
  bytesToHex(sha1(utf8ToBytes(canonicalText(data))));

function canonicalText(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(canonicalText).join(',')}]`;
  if (typeof value !== 'object' || value === null) return JSON.stringify(value);
  const entries = Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1));
  return `{${entries.map(([key, one]) => `${JSON.stringify(key)}:${canonicalText(one)}`).join(',')}}`;
}
