import type { Rolldown } from 'vite';

/** A visit begins with these, and goes on by way of the kana to the first lesson. */
const firstModules =
  /\/(app\/main|guest-landing-page|karasu\/rig|hub\/hub-pages|player\/lesson-screen)\.tsx?$/;
const firstLetters =
  /\/(japanese-fonts|(figtree|gabarito)-latin-wght-normal|(noto-sans-jp|klee-one)-119)\b/;

/**
 * The built files that a device keeps before all others: scripts, with all that they cannot do without,
 * and the letters of the first pages.
 */
export function firstFilesOf(bundle: Rolldown.OutputBundle): ReadonlySet<string> {
  const files = Object.values(bundle);
  const scripts = files.filter((file) => file.type === 'chunk');
  const first = scripts.filter(({ moduleIds }) => moduleIds.some((id) => firstModules.test(id)));
  const letters = files.filter(({ fileName }) => firstLetters.test(fileName));
  const found = new Set([...first, ...letters].map(({ fileName }) => fileName));
  const byName = new Map(scripts.map((script) => [script.fileName, script]));
  // A set also visits what is added on the way.
  for (const name of found) {
    const { imports = [], viteMetadata } = byName.get(name) ?? {};
    for (const needed of [...imports, ...(viteMetadata?.importedCss ?? [])]) found.add(needed);
  }
  return new Set(Array.from(found, (name) => `/${name}`));
}
