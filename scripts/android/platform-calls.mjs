import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The calls of compiled classes that Android does not have, or has only since a later version. Some of
 * its classes are declared here by hand, and a slip there would show only on a phone.
 *
 * @param {string} classes folder of the compiled classes
 * @param {string} declarations file that declares the whole platform for TypeScript
 * @param {number} oldest version of Android that the application is for
 */
export function unknownCalls(classes, declarations, oldest) {
  const platform = readPlatform(readFileSync(declarations, 'utf8'));
  return platformCalls(classes).filter(([owner, name, count]) => {
    const since = sinceWhen(platform, owner, name, count);
    return since === undefined || since > oldest;
  });
}

/** By class: what it extends, and since when it has which method with how many arguments. */
function readPlatform(text) {
  const platform = new Map();
  const path = [];
  let since = 1;
  for (const line of text.split('\n')) {
    const depth = line.search(/\S/);
    const opened = /(?:module|class|interface) ([\w.]+)/.exec(line);
    const member = /^\s*public (?:static )?(?:abstract )?(\w+)(?:<.*?>)?\((.*)\):? ?/.exec(line);
    if (opened && line.endsWith('{')) {
      path.splice(depth, Infinity, opened[1]);
      const name = path.filter(Boolean).join('.');
      const parents = line.replace(/<[^<>]*(?:<[^<>]*>)?[^<>]*>/g, '').match(/\b[\w]+(?:\.\w+)+/g);
      if (!line.includes('module'))
        platform.set(name, { parents: parents ?? [], methods: new Map() });
    } else if (member) {
      const { methods } = platform.get(path.slice(0, depth).filter(Boolean).join('.')) ?? {};
      const key = `${member[1]} ${countParameters(member[2])}`;
      methods?.set(key, Math.min(since, methods.get(key) ?? Infinity));
    }
    since = Number(/@since (\d+)/.exec(line)?.[1] ?? 1);
  }
  return platform;
}

/** Every parameter has a name and a type; types hold commas only between brackets. */
const countParameters = (text) =>
  text.replace(/<.*?>+|\(.*?\)/g, '').match(/\w+\??:/g)?.length ?? 0;

function sinceWhen(platform, owner, name, count) {
  const known = platform.get(owner);
  const own = known?.methods.get(`${name} ${count}`);
  if (own !== undefined || name === 'constructor') return own;
  const inherited = known?.parents.map((parent) => sinceWhen(platform, parent, name, count)) ?? [];
  return inherited.find((since) => since !== undefined);
}

/** Also those that the application's own classes inherit: of them, what they do not declare. */
function platformCalls(classes) {
  const names = readdirSync(classes, { recursive: true, encoding: 'utf8' });
  const files = names.filter((name) => name.endsWith('.class')).map((name) => join(classes, name));
  const options = { encoding: 'utf8', maxBuffer: 1 << 28 };
  const own = execFileSync('javap', ['-v', '-p', ...files], options)
    .split(/^Classfile /m)
    .slice(1);
  const parents = new Map();
  const declared = new Set();
  for (const text of own) {
    const [, name] = /this_class: .*\/\/ (\S+)/.exec(text);
    parents.set(name, /super_class: .*\/\/ (\S+)/.exec(text)[1]);
    for (const [, method, types] of text.matchAll(/ ([\w$]+)\(.*;\n\s+descriptor: (\S+)/g)) {
      declared.add(`${name}.${method}:${types}`);
    }
  }
  const calls = new Map();
  for (const [, first, name, types] of own
    .join('')
    .matchAll(/ethodref .*\/\/ ([\w/$]+)\."?([\w<>$]+)"?:(\S+)/g)) {
    let owner = first;
    while (parents.has(owner) && !declared.has(`${owner}.${name}:${types}`))
      owner = parents.get(owner);
    if (!/^(android|org\/json)\//.test(owner) || (first !== owner && name === '<init>')) continue;
    const count = types.slice(1, types.indexOf(')')).match(/\[*(L[^;]+;|[A-Z])/g)?.length ?? 0;
    const method = name === '<init>' ? 'constructor' : name;
    calls.set(`${owner} ${method} ${count}`, [owner.replace(/[/$]/g, '.'), method, count]);
  }
  return [...calls.values()];
}
