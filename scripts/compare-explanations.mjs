import { execFileSync, spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { setImmediate as pause } from 'node:timers/promises';

import { installPackages } from './install.mjs';

installPackages();
const { register } = await import('tsx/esm/api');
register();
const { manySentences } = await import('./many-sentences.ts');

const [commit = 'HEAD', most = 4] = process.argv.slice(2);
const servers = [await serverIn(unpacked(commit)), await serverIn(resolve('.'))];
const sentences = await manySentences();
const kinds = new Map();
console.log(`Explaining ${sentences.size} sentences twice; this takes a minute or two.`);
for (const sentence of sentences) {
  await pause(); // else nobody could interrupt it
  for (const change of await changesIn(sentence)) {
    kinds.set(change, [...(kinds.get(change) ?? []), sentence]);
  }
}

const { size } = new Set([...kinds.values()].flat());
console.log(`${size} are explained otherwise than in ${commit}, in ${kinds.size} ways.`);
for (const [change, those] of [...kinds].sort(([, a], [, b]) => b.length - a.length)) {
  const some = those.filter((_, at) => at % Math.ceil(those.length / most) === 0);
  console.log(`\n${those.length} × ${change}\n    ${some.join('\n    ')}`);
}

/** Within the project, where the files of a commit find its packages. */
function unpacked(commit) {
  const folder = mkdtempSync(resolve('dist-before-'));
  process.on('exit', () => rmSync(folder, { recursive: true }));
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
  const options = { maxBuffer: Infinity, stdio: ['ignore', 'pipe', 'inherit'] };
  const files = spawnSync('git', ['archive', commit, 'server', 'src'], options);
  if (files.status !== 0) process.exit(1); // git has said why
  execFileSync('tar', ['-x', '-C', folder], { input: files.stdout });
  return folder;
}

async function serverIn(folder) {
  const { createServer } = await import(`${folder}/server/app.ts`);
  return createServer();
}

async function changesIn(sentence) {
  const [was, is] = await answersFor(sentence, 'id');
  if (was === is) return [];
  const [wasInEnglish, isInEnglish] = await answersFor(sentence, 'en');
  const [before, now] = [wordsOf(was, wasInEnglish), wordsOf(is, isInEnglish)];
  const parts = partsOf(now, before);
  return partsOf(before, now).flatMap((part, at) => changeOf([part, parts[at]]));
}

/** What learners see. The route stays where it is when the files behind it move. */
function answersFor(text, locale) {
  const headers = { 'x-ui-locale': locale };
  const request = { method: 'POST', headers, body: JSON.stringify({ text }) };
  const ask = async (server) => (await server.request('/api/dictionary/analyze', request)).text();
  return Promise.all(servers.map(ask));
}

function wordsOf(...inBothLanguages) {
  const [words, english] = inBothLanguages.map((answer) => JSON.parse(answer).data.tokens);
  return words.map(({ text, reading, word }, at) => {
    const glosses = [word, english[at].word].map((one) => one?.glosses.slice(0, 3).join(', '));
    const meaning = word && `${word.expression} (${word.kana}) ${glosses.join(' / ')}`;
    return { text, reading, meaning };
  });
}

/** Cut where a word ends in both explanations. */
function partsOf(words, others) {
  const ends = endsOf(words);
  const shared = endsOf(others).filter((end) => ends.includes(end));
  return shared.map((end, at) =>
    words.slice(ends.indexOf(shared[at - 1]) + 1, ends.indexOf(end) + 1),
  );
}

function endsOf(words) {
  let end = 0;
  return words.map(({ text }) => (end += text.length));
}

/** The reading is told where nothing else has changed. */
function changeOf(both) {
  const meant = both.map((words) => words.flatMap(({ meaning }) => meaning ?? []).join(' + '));
  const read = both.map((words) => words.map(({ reading }) => reading).join(''));
  const change = [meant, read].find(([was, is]) => was !== is);
  return change ? [change.map((one) => one || 'no meaning').join('  →  ')] : [];
}
