import { lazyScreen } from '../../core/router/lazy-screen';
import { numberedScreen } from '../../core/router/numbered-screen';

const FeedbackInboxPage = lazyScreen(
  async () => (await import('./feedback/feedback-inbox-page')).FeedbackInboxPage,
);
const FeedbackThreadPage = lazyScreen(
  async () => (await import('./feedback/feedback-thread-page')).FeedbackThreadPage,
);

export const socialRoutes = {
  '/feedback': FeedbackInboxPage,
  '/feedback/:id': numberedScreen(FeedbackThreadPage, FeedbackInboxPage),
  '/friends': lazyScreen(async () => (await import('./friends/friends-page')).FriendsPage),
  '/u/:username': lazyScreen(
    async () => (await import('./profile/public-profile-page')).PublicProfilePage,
  ),
  '/settings/privacy/blocked': lazyScreen(
    async () => (await import('./blocked/blocked-users-page')).BlockedUsersPage,
  ),
};
