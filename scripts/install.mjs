import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';

/** Installs the packages of the lock file, unless they are there already. */
export function installPackages() {
  if (isInstalled()) return;
  console.log('Installing the packages; this takes a moment.');
  try {
    execFileSync('npm', ['ci'], { stdio: 'inherit', shell: process.platform === 'win32' });
  } catch {
    console.error('The packages could not be installed: see above. Is there a connection?');
    process.exit(1);
  }
}

/** npm writes down what it has installed, in the form of the lock file. */
function isInstalled() {
  const record = 'node_modules/.package-lock.json';
  if (!existsSync(record)) return false;
  const installed = packagesOf(record);
  return Object.entries(packagesOf('package-lock.json')).every(
    // Optional ones are for other machines.
    ([path, { version, optional }]) =>
      path === '' || optional || installed[path]?.version === version,
  );
}

const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
