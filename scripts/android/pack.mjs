import { execFileSync } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { join, relative, resolve } from 'node:path';

import packageFile from '../../package.json' with { type: 'json' };
import { files, home } from './tools.mjs';

/** Android 8, and the version of Android whose rules the application follows. */
const versions = { oldest: '26', target: '36' };

/**
 * What the page was built for, and the places in it that links can lead to.
 *
 * @typedef {{ name: string, apiBaseUrl: string, webBaseUrl?: string | null, isCleartextAllowed: boolean, places: readonly string[] }} Made
 */

/**
 * Packs a built page and the shell into one signed application.
 *
 * @param {string} web folder of the built page
 * @param {string} apk to be written
 * @param {Made} made
 */
export function packApk(web, apk, made) {
  const work = `${resolve(apk)}.parts`;
  rmSync(work, { recursive: true, force: true });
  for (const part of ['package', 'generated', 'newer', 'classes'])
    mkdirSync(join(work, part), { recursive: true });
  cpSync(web, join(work, 'package/assets/web'), { recursive: true });
  writeFileSync(join(work, 'AndroidManifest.xml'), manifestFor(made));
  packResources(work);
  compile(work);
  addFiles(join(work, 'package'), join(work, 'raw.apk'));
  run('zipalign', '-f', '-p', '4', join(work, 'raw.apk'), join(work, 'aligned.apk'));
  sign(join(work, 'aligned.apk'), apk);
  return join(work, 'classes');
}

/** Not with `aapt`, which unpacks and renames what ends in ".gz". */
function addFiles(folder, apk) {
  execFileSync('jar', ['uMf', apk, ...filesIn(folder)], { cwd: folder, stdio: 'pipe' });
}

function manifestFor({ name, apiBaseUrl, webBaseUrl, isCleartextAllowed, places }) {
  const { hostname, protocol } = new URL(apiBaseUrl);
  const values = {
    name,
    cleartext: String(isCleartextAllowed),
    // Links in mails and invitations, and the way back from a sign-in, lead to the server or to its page.
    scheme: protocol.slice(0, -1),
    apiHost: hostname,
    siteHost: webBaseUrl ? new URL(webBaseUrl).hostname : hostname.replace(/^api\./, ''),
    places: ['/app/auth/callback', ...places].map(pathOf).join('\n'),
  };
  const template = readFileSync('android/AndroidManifest.xml', 'utf8');
  return template.replace(/\{(\w+)\}/g, (_, key) => values[key]);
}

/** A parameter of a place, as in "/u/:username", stands for anything. */
const pathOf = (place) =>
  place.includes(':')
    ? `<data android:pathPattern="${place.replace(/:\w+/g, '.*')}" />`
    : `<data android:path="${place}" />`;

/** 1.4.2 is version 10402, as the server knows it too. */
function versionCode() {
  const [major, minor, patch] = packageFile.version.split('.').map(Number);
  return String(major * 10_000 + minor * 100 + patch);
}

function packResources(work) {
  const options = {
    '-J': join(work, 'generated'),
    '-M': join(work, 'AndroidManifest.xml'),
    '-S': 'android/res',
    '-I': files.resources,
    '-F': join(work, 'raw.apk'),
    '-0': 'arsc',
    '--min-sdk-version': versions.oldest,
    '--target-sdk-version': versions.target,
    '--version-code': versionCode(),
    '--version-name': packageFile.version,
  };
  run('aapt', 'package', '-f', '-m', ...Object.entries(options).flat());
}

/** The platform's classes that we have are older than some that we use: `stubs` declares those. */
function compile(work) {
  const [newer, classes] = [join(work, 'newer'), join(work, 'classes')];
  const javac = [
    'javac',
    '-nowarn',
    '-encoding',
    'UTF-8',
    '-source',
    '8',
    '-target',
    '8',
    '-Xlint:-options',
  ];
  run(...javac, '-bootclasspath', files.platform, '-d', newer, ...javaIn('android/stubs'));
  const sources = [...javaIn('android/java'), ...javaIn(join(work, 'generated'))];
  run(...javac, '-bootclasspath', `${newer}:${files.platform}`, '-d', classes, ...sources);
  const dex = [
    '--dex',
    `--min-sdk-version=${versions.oldest}`,
    `--output=${join(work, 'package/classes.dex')}`,
  ];
  run('java', '-cp', files.dx, 'com.android.dx.command.Main', ...dex, classes);
}

/** Whoever installs a build over another one keeps what they have learned only if the key is the same. */
function sign(unsigned, apk) {
  const { SIGNING_KEY: key = keyForTrying(), SIGNING_PASSWORD = passwordForTrying } = process.env;
  const options = { env: { ...process.env, SIGNING_PASSWORD }, stdio: 'pipe' };
  const signer = ['--ks', key, '--ks-pass', 'env:SIGNING_PASSWORD'];
  const oldest = ['--min-sdk-version', versions.oldest];
  execFileSync('apksigner', ['sign', ...signer, ...oldest, '--out', apk, unsigned], options);
  run('apksigner', 'verify', apk);
  run('zipalign', '-c', '4', apk);
}

const passwordForTrying = 'for-trying';

function keyForTrying() {
  const key = join(home, 'key.p12');
  if (existsSync(key)) return key;
  const made = `${key}.${process.pid}`; // another build may be making one too
  const store = ['-keystore', made, '-storetype', 'PKCS12', '-storepass', passwordForTrying];
  const owner = ['-alias', 'key', '-dname', 'CN=trying', '-validity', '10000'];
  run('keytool', '-genkeypair', ...store, ...owner, '-keyalg', 'RSA', '-keysize', '2048');
  renameSync(made, key);
  return key;
}

/** @param {string[]} command */
const run = (...[command, ...args]) => execFileSync(command, args, { stdio: 'pipe' });

export const javaIn = (folder) =>
  filesIn(folder)
    .filter((name) => name.endsWith('.java'))
    .map((name) => join(folder, name));

/** By their paths below it. */
export const filesIn = (folder) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)));
