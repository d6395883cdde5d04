import { useEffect, useEffectEvent } from 'react';

import { sessionProvider } from '../core/account/session';
import { to } from '../core/places';
import { onPause } from '../core/platform/lifecycle';
import { loadPart } from '../core/platform/load-part';
import { appLog } from '../core/platform/log';
import { pushService } from '../core/platform/push';
import { preferences } from '../core/preferences/definitions';
import { preferencesProvider, preferenceValueOf } from '../core/preferences/preferences';
import { useRouter } from '../core/router/context';
import { useScope, useWatch } from '../core/state/react';
import { useText } from '../core/text/language';

const reminder = () => loadPart(() => import('../features/flashcards/reminder/study-reminder'));

/** Opens what a tapped notification is about, and plans the reminders. Stands once, beside all pages. */
export function NotificationHost() {
  const t = useText();
  const scope = useScope();
  const router = useRouter();
  const push = useWatch(pushService);
  const session = useWatch(sessionProvider, ({ is }) => is);

  const plan = useEffectEvent(async () => {
    const part = await reminder();
    await part?.planStudyReminder(scope, t);
  });
  const offerReminder = useEffectEvent(async () => {
    const isAsked = preferenceValueOf(scope.read(preferencesProvider), preferences.pushPrimed);
    if (router.location !== to('/') || push.permission !== 'default' || isAsked) return;
    await (await reminder())?.offerStudyReminder(scope);
  });

  useEffect(
    () => push.listen(({ link }) => router.go(link ?? to('/notifications'))),
    [push, router],
  );
  useEffect(() => {
    if (session === 'resolving') return undefined; // mostly it is who was here before
    if (session !== 'active') return push.remind(null);
    // Whether the learner wants a reminder has to be known by the time they leave.
    if (push.permission === 'granted') {
      void reminder().then((part) => part?.prepareStudyReminder(scope));
    }
    const failed = (error: unknown) => appLog.warning('No reminder could be planned', error);
    const ends = [
      onPause(() => void plan().catch(failed)),
      router.subscribe(() => void offerReminder().catch(failed)),
    ];
    return () => ends.forEach((end) => end());
  }, [session, push, router, scope]);
  return null;
}
