import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';

import { installAside } from '../install.mjs';

/** Tools, and the key for trying, stay here between builds. */
export const home = resolve('.android');

const commands = ['aapt', 'apksigner', 'zipalign', 'javac', 'jar', 'keytool'];
const shared = join(home, 'tools/usr/share');

/** What Android's classes look like, the compiler for its machine, its resources, its JSON for tests. */
export const files = {
  platform: join(shared, 'java/com.android.android-23.jar'),
  dx: join(shared, 'java/com.android.dx.jar'),
  resources: join(shared, 'android-framework-res/framework-res.apk'),
  json: join(shared, 'java/com.android.json.jar'),
};

/** The whole platform, declared for TypeScript: only a test needs it. */
export const declarations = join(
  home,
  'node_modules/@nativescript/types-android/lib/android/android-platform-37.d.ts',
);

export const hasAndroidTools = () =>
  missingCommands().length === 0 && Object.values(files).every(existsSync);

/** After so long (ms) the packages are not to be had: nobody waits for a mirror that does not answer. */
const patience = 240_000;
let deadline = 0;

/** Null when all is there, else one sentence about what is not to be had. */
export function installAndroidTools() {
  if (hasAndroidTools()) return null;
  deadline = Date.now() + patience;
  if (!existsSync('/usr/bin/apt-get')) return 'The Android tools come from Debian’s packages.';
  console.log('Installing the Android tools; this takes a minute.');
  try {
    if (missingCommands().length > 0) installCommands();
    if (!Object.values(files).every(existsSync)) fetchFiles();
    if (!existsSync(declarations)) fetchDeclarations();
    return hasAndroidTools() ? null : 'Some of the Android tools are not in Debian’s packages.';
  } catch (error) {
    const reason = String(error.stderr || error.message).trim();
    return `The Android tools could not be installed: ${reason.split('\n').at(-1)}`;
  }
}

const missingCommands = () => {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return commands.filter((name) => !folders.some((folder) => existsSync(join(folder, name))));
};

const timeLeft = () => Math.max(1, deadline - Date.now());

function run(command, args, options = {}) {
  execFileSync(command, args, {
    stdio: 'pipe',
    timeout: timeLeft(),
    killSignal: 'SIGKILL',
    ...options,
  });
}

const quickly = ['-o', 'Acquire::Retries=1', '-o', 'Acquire::http::Timeout=20'];

function installCommands() {
  const packages = ['aapt', 'apksigner', 'zipalign', 'openjdk-17-jdk-headless'];
  const install = [...quickly, 'install', '-y', '--no-install-recommends'];
  run('apt-get', [...quickly, 'update']);
  run('apt-get', [...install, '--download-only', ...packages]);
  // What is being installed must not be cut off.
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  run('apt-get', [...install, ...packages], { env, timeout: 0 });
}

/** The application can be built without them. */
function fetchDeclarations() {
  try {
    installAside(home, '@nativescript/types-android@9.1.1', timeLeft());
  } catch {
    console.log('The calls to Android are not checked: what declares them could not be installed.');
  }
}

/**
 * Debian 12 left out the compiler and the classes: they come from Debian 11, newer resources from 13.
 * They are only unpacked here; the machine's own list of sources stays as it is.
 */
function fetchFiles() {
  const folder = join(home, 'fetching');
  rmSync(folder, { recursive: true, force: true });
  for (const part of [
    'etc/sources.list.d',
    'state/lists/partial',
    'cache/archives/partial',
    'tools',
  ]) {
    mkdirSync(join(folder, part), { recursive: true });
  }
  const mirror = debianMirror();
  const key = '[signed-by=/usr/share/keyrings/debian-archive-keyring.gpg]';
  const sources = ['bullseye', 'trixie'].map((name) => `deb ${key} ${mirror} ${name} main\n`);
  writeFileSync(join(folder, 'etc/sources.list'), sources.join(''));
  writeFileSync(join(folder, 'status'), '');
  const settings = {
    'Dir::Etc': join(folder, 'etc'),
    'Dir::State': join(folder, 'state'),
    'Dir::State::status': join(folder, 'status'),
    'Dir::Cache': join(folder, 'cache'),
    'APT::Sandbox::User': 'root',
  };
  const lines = Object.entries(settings).map(([name, value]) => `${name} "${value}";\n`);
  writeFileSync(join(folder, 'apt.conf'), lines.join(''));

  const options = { cwd: folder, env: { ...process.env, APT_CONFIG: join(folder, 'apt.conf') } };
  const packages = ['dalvik-exchange', 'libandroid-23-java', 'libandroid-json-java'];
  run('apt-get', [...quickly, 'update'], options);
  run('apt-get', [...quickly, 'download', ...packages, 'android-framework-res/trixie'], options);
  run('sh', ['-c', 'for package in *.deb; do dpkg -x "$package" tools; done'], options);
  rmSync(join(home, 'tools'), { recursive: true, force: true });
  renameSync(join(folder, 'tools'), join(home, 'tools'));
  rmSync(folder, { recursive: true });
}

/** Where this machine has its own packages from. */
function debianMirror() {
  const list = '/etc/apt/sources.list.d/debian.sources';
  const known = existsSync(list) && /^URIs:\s*(\S+)/m.exec(readFileSync(list, 'utf8'))?.[1];
  if (!known) throw new Error(`No mirror of Debian’s packages stands in ${list}.`);
  return known;
}
