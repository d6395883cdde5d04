import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';

/** Installs the packages of the lock file, unless they are there already. */
export function installPackages() {
  if (isInstalled()) return;
  console.log('Installing the packages; this takes a moment.');
  // Its warnings are for whoever chose the packages; errors are shown whole.
  const quietly = ['--loglevel', 'error'];
  const options = { stdio: 'inherit', shell: process.platform === 'win32' };
  try {
    execFileSync('npm', ['ci', ...quietly], options);
  } catch {
    console.error('The packages could not be installed: see above. Is there a connection?');
    process.exit(1);
  }
}

/**
 * Installs a package that only a test needs, in a folder of its own: nobody else waits for it. Throws where
 * it is not to be had in time (ms).
 *
 * @param {string} folder
 * @param {string} name with its version
 * @param {number} timeout
 */
export function installAside(folder, name, timeout) {
  const quietly = ['--no-audit', '--no-fund', '--no-package-lock'];
  const options = { stdio: 'pipe', timeout, killSignal: 'SIGKILL' };
  mkdirSync(folder, { recursive: true });
  execFileSync('npm', ['install', '--prefix', folder, ...quietly, name], options);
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
