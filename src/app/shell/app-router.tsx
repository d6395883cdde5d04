import { RouterScope } from '../../core/router/context';
import { RouterView } from '../../core/router/view';
import { useWatch } from '../../core/state/react';
import { InboxHost } from '../../features/inbox/inbox-host';
import { LinkHost } from '../link-host';
import { NotificationHost } from '../notification-host';
import { AppShell } from './app-shell';
import { routerProvider } from './router';
import { screenOf } from './screen-of';
import { SharedTextListener } from './shared-text-listener';

/** All pages of the application, in step with the address bar and the back button. */
export function AppRouter() {
  const router = useWatch(routerProvider);
  return (
    <RouterScope router={router}>
      <RouterView shell={AppShell} screen={screenOf} />
      <SharedTextListener />
      <NotificationHost />
      <InboxHost />
      <LinkHost />
    </RouterScope>
  );
}
