import { comparedBy, int, list, text } from '../../core/records/kinds';
import { record } from '../../core/records/record';

const numberOrText = (identifier: string) =>
  /^[+-]?\d+$/.test(identifier) ? Number(identifier) : identifier;

/** A version such as 1.4.0 or 2.0.0-rc.1. */
export class SemanticVersion extends record('SemanticVersion', {
  major: int,
  minor: int,
  patch: int,
  /** Empty for a release. */
  preRelease: comparedBy(list(text), (identifiers) => identifiers.map(numberOrText)),
}) {
  toString() {
    const release = `${this.major}.${this.minor}.${this.patch}`;
    return this.preRelease.length > 0 ? `${release}-${this.preRelease.join('.')}` : release;
  }
}

export function parseSemanticVersion(written: string): SemanticVersion | null {
  const form = /^v?(\d+)(?:\.(\d+))?(?:\.(\d+))?(?:-([^+]*))?(?:\+.*)?$/i;
  const found = form.exec(written.trim());
  if (!found) return null;
  const [major = 0, minor = 0, patch = 0] = found.slice(1, 4).map((part) => Number(part ?? 0));
  const preRelease = found[4]?.split('.') ?? [];
  const isReadable = [major, minor, patch].every(Number.isSafeInteger) && !preRelease.includes('');
  return isReadable ? new SemanticVersion({ major, minor, patch, preRelease }) : null;
}

/** Below zero when `a` is the older one. */
export function compareVersions(a: SemanticVersion, b: SemanticVersion): number {
  return (
    a.major - b.major ||
    a.minor - b.minor ||
    a.patch - b.patch ||
    comparePreRelease(a.preRelease, b.preRelease)
  );
}

export const isVersionBelow = (a: SemanticVersion, b: SemanticVersion): boolean =>
  compareVersions(a, b) < 0;

function comparePreRelease(a: readonly string[], b: readonly string[]): number {
  if (a.length === 0 || b.length === 0) return b.length - a.length;
  for (const [index, one] of a.entries()) {
    const other = b[index];
    if (other === undefined) return 1;
    const difference = compareIdentifiers(numberOrText(one), numberOrText(other));
    if (difference !== 0) return difference;
  }
  return a.length - b.length;
}

/** Numbers come before words. */
function compareIdentifiers(a: number | string, b: number | string): number {
  if (typeof a !== typeof b) return typeof a === 'number' ? -1 : 1;
  if (a === b) return 0;
  return a < b ? -1 : 1;
}
