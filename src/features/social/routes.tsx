import { comingPage } from '../../core/design/components/coming-page';
import { lazyScreen } from '../../core/router/lazy-screen';
import { numberedScreen } from '../../core/router/numbered-screen';

const FeedbackScreen = comingPage('Feedback', 'Masukan');

export const socialRoutes = {
  '/feedback': FeedbackScreen,
  '/feedback/:id': numberedScreen(
    comingPage('Feedback thread', 'Percakapan masukan'),
    FeedbackScreen,
  ),
  '/friends': lazyScreen(async () => (await import('./friends/friends-page')).FriendsPage),
  '/u/:username': lazyScreen(
    async () => (await import('./profile/public-profile-page')).PublicProfilePage,
  ),
  '/settings/privacy/blocked': lazyScreen(
    async () => (await import('./blocked/blocked-users-page')).BlockedUsersPage,
  ),
};
