import { enumeration } from '../records/enumeration';
import { urlOrNull } from '../records/json/values';
import { optional, text, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import { mustOverride } from '../state/missing-override';
import { provider } from '../state/provider';

export const AppFlavor = enumeration('AppFlavor', ['dev', 'staging', 'prod']);
export type AppFlavor = OneOf<typeof AppFlavor>;

interface FlavorTraits {
  readonly displayName: string;
  /** Used when no address is given; empty where there is none. */
  readonly defaultApiBaseUrl: string;
  readonly allowsCleartextHttp: boolean;
  readonly verboseLogging: boolean;
}

export const flavors: Readonly<Record<AppFlavor, FlavorTraits>> = {
  dev: {
    displayName: 'Velunkora Dev',
    defaultApiBaseUrl: 'http://10.0.2.2:4000', // the development machine, seen from an emulator
    allowsCleartextHttp: true,
    verboseLogging: true,
  },
  staging: {
    displayName: 'Velunkora Staging',
    defaultApiBaseUrl: '',
    allowsCleartextHttp: false,
    verboseLogging: true,
  },
  prod: {
    displayName: 'Velunkora',
    defaultApiBaseUrl: 'https://api.velunkora.com',
    allowsCleartextHttp: false,
    verboseLogging: false,
  },
};

/** What a build was made for: `FLAVOR`, `API_BASE_URL` and `WEB_BASE_URL`, checked. */
export class AppEnv extends record('AppEnv', {
  flavor: AppFlavor,
  apiBaseUrl: text,
  /** Where the pages are that are no part of the application. Absent: at the server. */
  webBaseUrl: optional(text),
}) {
  get website(): string {
    return this.webBaseUrl ?? this.apiBaseUrl;
  }

  toString() {
    return `AppEnv(${this.flavor}, ${this.apiBaseUrl})`;
  }
}

export const appEnvProvider = provider<AppEnv>('appEnvProvider', mustOverride('appEnv'));

/** A build setting that cannot work. The message is for whoever makes the build. */
export class EnvConfigError extends Error {
  override readonly name = 'EnvConfigError';
}

export interface BuildSettings {
  readonly flavor: string;
  readonly apiBaseUrl: string;
  readonly webBaseUrl?: string;
}

export function resolveAppEnv(settings: BuildSettings): AppEnv {
  const flavor = AppFlavor.members.find((member) => member === settings.flavor);
  if (!flavor) {
    throw new EnvConfigError(
      `Unknown FLAVOR "${settings.flavor}". Expected one of ${AppFlavor.members.join(', ')}. ` +
        'Set it for the build, as in FLAVOR=dev npm run build.',
    );
  }
  const address = settings.apiBaseUrl.trim() || flavors[flavor].defaultApiBaseUrl;
  if (!address) {
    throw new EnvConfigError(
      `No API_BASE_URL for flavor ${flavor} and no default to fall back on. ` +
        'Set it for the build to the https origin of the server.',
    );
  }
  const website = settings.webBaseUrl?.trim();
  return new AppEnv({
    flavor,
    apiBaseUrl: validateBaseUrl('API_BASE_URL', address, flavor),
    webBaseUrl: website ? validateBaseUrl('WEB_BASE_URL', website, flavor) : null,
  });
}

/** Taken apart by hand: the browser's own parser repairs what should be refused. */
const parts =
  /^(?:(?<scheme>[a-z][a-z\d+.-]*):)?(?:\/\/(?<authority>[^/?#]*))?(?<path>[^?#]*)(?<rest>[?#].*)?$/is;

function validateBaseUrl(name: string, address: string, flavor: AppFlavor): string {
  const refuse = (reason: string): never => {
    throw new EnvConfigError(`${name} "${address}" ${reason}`);
  };
  const { scheme = '', authority = '', path = '', rest } = parts.exec(address)?.groups ?? {};
  const protocol = scheme.toLowerCase();
  if (protocol !== 'http' && protocol !== 'https') {
    return refuse(`must use http or https, got "${scheme}".`);
  }
  const host = authority.slice(authority.lastIndexOf('@') + 1);
  if (!host || host.startsWith(':')) return refuse('has no host.');
  if (rest !== undefined) return refuse('must be a bare origin, without a query or fragment.');
  if (protocol === 'http' && !flavors[flavor].allowsCleartextHttp) {
    return refuse(
      `is cleartext http and flavor ${flavor} does not permit it. Android blocks cleartext ` +
        'outside the dev flavor, so this would fail as an unexplained connection error at the first request.',
    );
  }
  const base = `${protocol}://${host}${path.replace(/\/+$/, '')}`;
  if (!urlOrNull(base)) return refuse('is not a URL. Its host or port cannot be read.');
  return base;
}
