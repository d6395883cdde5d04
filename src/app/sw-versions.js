import { filesIn, firstFiles, partsOf, SHELF } from './sw-files.js';

/** The versions before this one, the last first. */
export async function olderVersions() {
  await caches.open(VERSION);
  const names = (await caches.keys()).filter((name) => name !== SHELF);
  return names.slice(0, names.indexOf(VERSION)).reverse();
}

/** One whose fetching was cut short has no page, and none of its pages is open. */
export async function lastComplete(versions) {
  for (const name of versions) if (await caches.match('/', { cacheName: name })) return name;
  return null;
}

/** Chooses what the version before has on the device, and what is new. What that left for later stays there. */
export async function filesLikeIn(version) {
  const cache = await caches.open(version);
  const kept = await filesIn(cache);
  const names = kept.map(nameOf);
  const before = partsOf(await (await cache.match('/')).text());
  const isLeft = (part) => part in before && !kept.includes(before[part]);
  return (parts) => [
    ...firstFiles(parts),
    ...Object.keys(parts).flatMap((part) => (isLeft(part) ? [] : parts[part])),
    ...FILES.filter((file) => names.includes(nameOf(file))),
  ];
}

/** Without the mark of what is in it. */
const nameOf = (file) => file.replace(/-[\w-]{8}(?=\.\w+$)|\?.*/, '');
