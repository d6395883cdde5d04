/* VERSION, FILES, FIRST and LATER are written before this when the application is built. */

/**
 * What was fetched once and may be wanted without a connection: most Japanese letters, how kanji are
 * written, and the reader of the camera's pictures, which also puts itself there.
 */
export const SHELF = 'shelf';
export const isForShelf = (file) => LATER.some((folder) => file.startsWith(folder));

/** All but the page have another address when there is something else in them. */
const addresses = new Map(FILES.map((file) => [file.split('?')[0], file]));
export const addressOf = (path) => addresses.get(path) ?? path;

/** `parts` are those of the page. Both lists begin with what a start and the first lessons need. */
export const firstFiles = (parts) => [
  ...Object.values(parts).slice(0, FIRST.parts),
  ...FILES.slice(0, FIRST.files),
];
export const allFiles = (parts) => [...firstFiles(parts), ...Object.values(parts), ...FILES];

/**
 * Fetches what the device lacks of the files chosen, and then the page: a version without one was cut
 * short. What has arrived by then stays, and the next attempt goes on from there. Tells whether any was new.
 */
export async function keep(choose) {
  isStopped = false;
  const cache = await caches.open(VERSION);
  const known = await cache.match('/');
  const page = known ?? (await fetchFile('/'));
  const text = await page.clone().text();
  if (!text.includes(VERSION)) throw new Error('The page of this version is not published yet.');
  const kept = await filesIn(cache);
  const chosen = Array.from(new Set(choose(partsOf(text))));
  const missing = chosen.filter((file) => !kept.includes(file));
  const isNews = missing.length > 0;
  await keepAll(cache, missing);
  if (!known) await cache.put('/', page);
  return isNews;
}

/** Fails where the files have left none: what the learner does needs some, too. */
export async function tryRoom() {
  const cache = await caches.open(VERSION);
  await cache.put('/room', unopened(new Response(new Uint8Array(4_000_000))));
  await cache.delete('/room');
}

let isStopped = false;

/** What is being kept ends as on a device that is full. */
export const stopKeeping = () => (isStopped = true);

/** Files that pages wait for, and that still come. */
const awaited = new Set();

/** A few at a time, and none beside what a page waits for: on a slow line each takes its part of it. */
async function keepAll(cache, missing) {
  const keepNext = async () => {
    for (let file = missing.shift(); file; file = missing.shift()) {
      while (awaited.size > 0) await Promise.all(awaited);
      if (isStopped) throw new DOMException('The room is needed.', 'QuotaExceededError');
      await cache.put(file, (await caches.match(file)) ?? unopened(await fetchFile(file)));
    }
  };
  const ends = await Promise.allSettled(Array.from({ length: 4 }, keepNext));
  for (const { reason } of ends) if (reason) throw reason;
}

/** How long nothing may come of a file that a page waits for (ms). */
const patience = 20_000;

/**
 * A phone that has moved on may wait for minutes on a line that is dead, and all pages with it. What has
 * failed is tried again, on a new one.
 */
export function fetchInTime(request, { mostWait = patience, ...options } = {}) {
  const abort = new AbortController();
  let timer;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => abort.abort(), mostWait);
  };
  wait();
  const answer = fetch(request, { ...options, signal: abort.signal });
  const end = tellOfParts(answer, wait).then(() => {
    clearTimeout(timer);
    awaited.delete(end);
  });
  if (options.priority !== 'low') awaited.add(end);
  return answer;
}

/** Ends when no more comes. */
async function tellOfParts(answer, told) {
  try {
    const reader = (await answer).clone().body?.getReader();
    while ((await reader?.read())?.done === false) told();
  } catch {} // who has asked for the file hears of it, too
}

/** On a slow line, what nobody waits for gives way to the page for longer. */
async function fetchFile(file) {
  const cache = file === '/' ? 'no-cache' : 'default';
  const response = await fetchInTime(file, { cache, priority: 'low', mostWait: 3 * patience });
  if (isPublished(file, response)) return response;
  throw new Error(`${file} is not published yet.`);
}

const mark = 'x-unopened';

/** What was fetched before anybody wanted it says so, until somebody does. */
const unopened = ({ body, headers }) =>
  new Response(body, { headers: [...headers, [mark, 'yes']] });

export const isUnopened = ({ headers }) => headers.has(mark);

export function openedCopy(response) {
  const { body, headers } = response.clone();
  return new Response(body, { headers: [...headers].filter(([name]) => name !== mark) });
}

/** But for those of the start. */
export async function unopenedIn(cache) {
  const page = await cache.match('/');
  const first = page ? firstFiles(partsOf(await page.text())) : [];
  const others = (await filesIn(cache)).filter((file) => !first.includes(file));
  const marks = await Promise.all(others.map(async (file) => isUnopened(await cache.match(file))));
  return others.filter((_, index) => marks[index]);
}

/** Some servers send the first page in place of a file that they do not have. */
export const isPublished = (file, { ok, headers }) =>
  ok && (file === '/' || !headers.get('content-type')?.startsWith('text/html'));

export async function filesIn(cache) {
  const addresses = (await cache.keys()).map(({ url }) => new URL(url));
  return addresses.map(({ pathname, search }) => pathname + search);
}

/** The scripts and styles of a page, by names that are the same in all versions. */
export function partsOf(page) {
  const [map = '{}'] = /(?<=<script type="importmap">).*?(?=<\/script>)/.exec(page) ?? [];
  return JSON.parse(map).imports ?? {};
}
