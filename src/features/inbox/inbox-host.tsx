import { useEffect, useState, useSyncExternalStore } from 'react';

import { apiClientProvider } from '../../core/account/api';
import { useServerNow } from '../../core/account/server-now';
import { noticeProvider } from '../../core/design/overlay/notices';
import { refreshed } from '../../core/design/refreshed';
import { placeAt } from '../../core/places';
import { clockProvider } from '../../core/platform/clock';
import { onResume } from '../../core/platform/lifecycle';
import { connectionProvider, isOffline, timesOnline } from '../../core/platform/online';
import type { Duration, Time } from '../../core/records/time';
import { useRouter } from '../../core/router/context';
import { locationOf, partsOf } from '../../core/router/places';
import { useNotifier, useScope, useWatch } from '../../core/state/react';
import { both } from '../../core/text/language';
import { closedCallsProvider } from './closed-calls';
import type { InboxNotification } from './data/inbox-notification';
import { unreadProvider } from './unread';

/**
 * Stands once, beside all pages: who comes to what they were told of has read it, and who is waited for is
 * called until they have come, or have closed the call.
 */
export function InboxHost() {
  const router = useRouter();
  const location = useSyncExternalStore(router.subscribe, () => router.location);
  useReadWhereItLeads(location);
  useCall(location);
  return null;
}

function useReadWhereItLeads(location: string): void {
  const scope = useScope();
  const api = useWatch(apiClientProvider);
  const times = useWatch(connectionProvider, timesOnline);
  const [{ newest }, unread] = useNotifier(unreadProvider);
  /** What comes later does not show on the page yet; without a connection nothing new may show at all. */
  const [{ page, cameAt }, come] = useState({ page: '', cameAt: 0 });
  useEffect(() => {
    const look = () => {
      come({ page: scope.read(isOffline) ? '' : pageOf(location), cameAt: api.serverNow() });
    };
    look();
    addEventListener(refreshed, look);
    const stop = onResume(look);
    return () => {
      removeEventListener(refreshed, look);
      stop();
    };
  }, [scope, api, times, location]);
  useEffect(() => {
    const isSeen = (one: InboxNotification) =>
      one.link !== null &&
      pageOf(one.link) === page &&
      one.createdAt <= cameAt &&
      timeLeft(one, cameAt) <= 0;
    const seen = newest.filter(isSeen).map(({ id }) => id);
    if (seen.length > 0) void unread.markRead(seen);
  }, [newest, page, cameAt, unread]);
}

/** Whoever comes to a page has come to all that stands on it: `at` only says where. */
function pageOf(location: string): string {
  const { path, search } = partsOf(location);
  const query = new URLSearchParams(search);
  query.delete('at');
  return locationOf(path, query.toString());
}

/**
 * No match waits for its players for longer (ms); mostly the server takes the call back before.
 * Everything else can wait until they look into the inbox.
 */
const patience: Duration = 20 * 60_000;
const timeLeft = (one: InboxNotification, now: Time): Duration =>
  isCall(one) ? one.createdAt + patience - now : 0;
const isCall = ({ kind, link }: InboxNotification) =>
  kind === 'tournament' || (link !== null && placeAt(link)?.isMatch === true);

function useCall(location: string): void {
  const scope = useScope();
  const router = useRouter();
  const now = useServerNow();
  const [{ newest }, unread] = useNotifier(unreadProvider);
  const [closed, calls] = useNotifier(closedCallsProvider);
  const isPlaying = placeAt(location)?.isMatch === true;
  useEffect(() => (isPlaying ? () => unread.renew() : undefined), [isPlaying, unread]);
  const isWaiting = (one: InboxNotification) =>
    timeLeft(one, now) > 0 && one.link !== location && !closed.includes(one.id);
  const call = isPlaying ? undefined : newest.find(isWaiting);
  useEffect(() => {
    if (!call?.link) return;
    const { id, title, link } = call;
    const action = { label: both('Open', 'Buka'), run: () => router.go(link) };
    const takeBack = scope.control(noticeProvider).call(title, action, () => calls.add(id));
    const stop = scope.read(clockProvider).after(timeLeft(call, now), takeBack);
    return () => {
      stop();
      takeBack();
    };
  }, [call?.id]); // oxlint-disable-line react/exhaustive-deps -- once for each
}
