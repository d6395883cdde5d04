import { spawnSync } from 'node:child_process';
import { statSync } from 'node:fs';

import { packApk } from './android/pack.mjs';
import { installAndroidTools } from './android/tools.mjs';
import { installPackages } from './install.mjs';

installPackages();
const problem = installAndroidTools();
if (problem) {
  console.error(`No application for phones was built. ${problem}`);
  process.exit(process.argv.includes('--if-possible') ? 0 : 1);
}

// A phone on a cable reaches this machine's server at its own address: see README.
const local = `http://localhost:${process.env.API_PORT || 4000}`;
const flavor = process.env.FLAVOR || 'dev';
const settings = {
  flavor,
  apiBaseUrl: process.env.API_BASE_URL || (flavor === 'dev' ? local : ''),
  webBaseUrl: process.env.WEB_BASE_URL,
};
const { tsImport } = await import('tsx/esm/api');
const load = (file) => tsImport(`../src/core/${file}.ts`, import.meta.url);
const { flavors, resolveAppEnv } = await load('system/environment');
const { places } = await load('places');
const env = checked();

const web = 'dist-apk/web';
const vite = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn', '--bypass-lock'];
const built = spawnSync(process.execPath, vite, {
  stdio: 'inherit',
  env: { ...process.env, FLAVOR: env.flavor, API_BASE_URL: env.apiBaseUrl, BUILD_DIR: web },
});
if (built.status !== 0) process.exit(1);

const apk = 'dist-apk/velunkora.apk';
const { displayName: name, allowsCleartextHttp: isCleartextAllowed } = flavors[env.flavor];
const { apiBaseUrl, webBaseUrl } = env;
packApk(web, apk, {
  name,
  apiBaseUrl,
  webBaseUrl,
  isCleartextAllowed,
  places: Object.keys(places),
});
const size = (statSync(apk).size / 1_000_000).toFixed(1);
console.log(`${apk}: ${name} for ${env.apiBaseUrl}, ${size} MB`);
if (env.flavor !== 'dev' && !process.env.SIGNING_KEY) {
  console.warn(
    'It is signed with a key for trying. Set SIGNING_KEY before you publish: see README.',
  );
}

function checked() {
  try {
    return resolveAppEnv(settings);
  } catch (error) {
    console.error(error.message);
    return process.exit(1);
  }
}
