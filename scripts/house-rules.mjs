import { readFileSync } from 'node:fs';
import path from 'node:path';

/**
 * `order` lists folders and files from the lowest up; each may import from those before it. `x/*`
 * stands for every folder in x: they lie side by side and use of each other only what is `open`.
 */
const importsPointDown = {
  meta: { schema: [{ type: 'object' }] },
  create({ filename, cwd, options, report }) {
    const [{ order, open }] = options;
    const file = path.relative(cwd, filename).replaceAll(path.sep, '/');
    const from = placeOf(file, order);
    if (!from) return { Program: (node) => report({ node, message: withoutPlace }) };
    const check = ({ source }) => {
      if (!source?.value?.startsWith('.')) return;
      const target = path.posix.join(path.posix.dirname(file), source.value);
      const to = placeOf(target, order);
      if (!to || to.name === from.name || to.level < from.level) return;
      if (isTest(file) && ((isOpenToTests(from) && isOpenToTests(to)) || open.includes(target)))
        return;
      if (to.level > from.level) report({ node: source, message: upwards(from, to) });
      else if (!open.includes(target)) report({ node: source, message: sideways(from, to) });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

/** What has a safer form beside it: `of` is the file, `name` the export, `by` who may take it all the same. */
const takenOnlyBy = {
  meta: { schema: [{ type: 'object' }] },
  create({ filename, cwd, options, report }) {
    const [{ of, name, by, instead }] = options;
    const file = path.relative(cwd, filename).replaceAll(path.sep, '/');
    if (isTest(file) || [of, ...by].some((place) => file.startsWith(place))) return {};
    return {
      ImportDeclaration(node) {
        const target = path.posix.join(path.posix.dirname(file), node.source.value);
        const taken = node.specifiers.find(({ imported }) => imported?.name === name);
        if (target === of && taken) report({ node: taken, message: instead });
      },
    };
  },
};

/**
 * A device's clock may be days off, and tests hold the time. So the present comes from `clockProvider`, and
 * from the server's clock where it is compared with what the server has dated.
 */
const asksAClock = {
  create({ report }) {
    const tell = (node) => report({ node, message: withoutClock });
    const checkCall = (node) => {
      if (node.callee.name === 'Date' && node.arguments.length === 0) tell(node);
    };
    return {
      MemberExpression(node) {
        if (node.object.name === 'Date' && node.property.name === 'now') tell(node);
      },
      NewExpression: checkCall,
      CallExpression: checkCall,
    };
  },
};

/** A misspelt class leaves its element without a style, and nothing else says so. */
const stylesExist = {
  create({ filename, report }) {
    const sheets = new Map();
    return {
      ImportDeclaration({ source, specifiers }) {
        if (!source.value.endsWith('.module.css')) return;
        const sheet = path.resolve(path.dirname(filename), source.value);
        for (const { local } of specifiers) sheets.set(local.name, readFileSync(sheet, 'utf8'));
      },
      MemberExpression({ object, property, computed }) {
        const sheet = computed ? undefined : sheets.get(object.name);
        if (sheet === undefined || new RegExp(`\\.${property.name}\\b`).test(sheet)) return;
        report({ node: property, message: withoutStyle(property) });
      },
    };
  },
};

/** The entry that a file belongs to, and how high it lies. */
function placeOf(file, order) {
  for (const [level, entry] of order.entries()) {
    const form = new RegExp(`^${entry.replace('*', '[^/]+')}(?=[/.]|$)`);
    const name = form.exec(file)?.[0];
    if (name) return { level, name };
  }
  return null;
}

/** A test may set up a whole learner, with all that lies above what it tests, and open a screen. */
const isTest = (file) => /\.test\.|\/test-[^/]+$/.test(file);
const isOpenToTests = ({ name }) => /^(src\/core\/|server)/.test(name);

const withoutPlace = 'Give this folder its place in the order that .oxlintrc.json lists.';
const upwards = (from, to) => `Imports point down, and ${from.name} lies below ${to.name}.`;
const sideways = (from, to) =>
  `${from.name} uses of ${to.name} only what is listed as open. What two need moves to core.`;
const withoutClock =
  "Take the time from clockProvider, or from serverNow or useServerNow beside the server's dates.";
const withoutStyle = ({ name }) => `The style sheet has no class .${name}.`;

export default {
  meta: { name: 'house' },
  rules: {
    'asks-a-clock': asksAClock,
    'imports-point-down': importsPointDown,
    'taken-only-by': takenOnlyBy,
    'styles-exist': stylesExist,
  },
};
