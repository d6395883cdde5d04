import { to } from '../../src/core/places';
import { isoText, type Time } from '../../src/core/records/time';
import { inboxOf, notify, type Notice } from '../shared/notices';
import type { Learner, World } from '../shared/world';

const hour = 3_600_000;
const day = 24 * hour;

/** The oldest first. */
const notices: readonly (Notice & { readonly age: number })[] = [
  {
    age: 20 * day,
    kind: 'system',
    title: { en: 'New sign-in from Bandung', id: 'Masuk dari perangkat baru di Bandung' },
    body: {
      en: "If it wasn't you, change your password.",
      id: 'Kalau itu bukan kamu, ganti kata sandimu.',
    },
    link: to('/settings/account'),
  },
  {
    age: 6 * day,
    kind: 'studyReminder',
    title: { en: 'Cards are waiting for you', id: 'Ada kartu yang menunggumu' },
    link: to('/flashcard'),
  },
  {
    age: 2 * day,
    kind: 'achievement',
    title: { en: '50 words in your collection', id: '50 kata di koleksimu' },
    body: { en: 'おめでとう! Keep going.', id: 'おめでとう! Lanjutkan.' },
    link: to('/collection'),
  },
  {
    age: 5 * hour,
    kind: 'broadcast',
    title: { en: 'New texts to read', id: 'Bacaan baru sudah ada' },
    body: {
      en: 'Short stories for beginners are on the shelf.',
      id: 'Cerita pendek untuk pemula sudah ada di rak.',
    },
    link: to('/reading'),
  },
];

/** Lets a learner have been told a few things; they have read all but the latest. */
export function tellBefore(world: World, learner: Learner, now: Time): void {
  for (const { age, ...notice } of notices) notify(world, learner, notice, now - age);
  for (const one of inboxOf(world, learner).slice(1)) one.readAt = isoText(now - hour);
}
