/* What the server or a page has to say becomes a notification of the system. */

/** A newer one of these takes the place of the last; everything else stays until it is read. */
const STUDY_KINDS = ['study_reminder', 'achievement'];

self.addEventListener('push', (event) => {
  event.waitUntil(arrive(event.data));
});

self.addEventListener('message', (event) => {
  const { notify } = Object(event.data);
  if (notify) event.waitUntil(showPushNotification(notify));
});

self.addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(openPage(event.notification.data));
});

const pages = () => clients.matchAll({ type: 'window', includeUncontrolled: true });

/** Whoever is looking at the application finds it there. */
async function arrive(message) {
  const isSeen = (await pages()).some(({ visibilityState }) => visibilityState === 'visible');
  if (!isSeen) await showPushNotification(readMessage(message));
}

function readMessage(message) {
  try {
    return Object(message?.json());
  } catch {
    return {};
  }
}

async function showPushNotification(data) {
  const textOf = (key) => (data[key] === undefined || data[key] === null ? '' : String(data[key]));
  const title = textOf('title');
  if (title === '') return;
  const kind = textOf('kind');
  const isStudy = STUDY_KINDS.includes(kind);
  const card = isStudy ? studyCardLine(textOf('cardWord'), textOf('cardReading')) : '';
  const carried = Object.entries({ link: textOf('link'), kind }).filter(([, text]) => text !== '');
  await registration.showNotification(title, {
    body: [textOf('body'), card].filter(Boolean).join('\n\n'),
    icon: '/icon-192.png',
    data: new URLSearchParams(carried).toString(),
    // Else one that takes the place of yesterday's would come without a sound.
    ...(isStudy && { tag: 'study_reminders', renotify: true }),
  });
}

const studyCardLine = (word, reading) =>
  word && reading && reading !== word ? `${word}（${reading}）` : word;

async function openPage(payload) {
  const [page] = await pages();
  if (!page) return clients.openWindow(`/notified?${payload}`);
  page.postMessage({ tapped: payload });
  await page.focus();
}
