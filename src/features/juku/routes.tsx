import { lazyScreen } from '../../core/router/lazy-screen';

export const jukuRoutes = {
  '/juku': lazyScreen(async () => (await import('./entry/juku-page')).JukuPage),
  '/juku/new': lazyScreen(
    async () => (await import('./teach/create-juku-screen')).CreateJukuScreen,
  ),
  '/juku/join/:code': lazyScreen(
    async () => (await import('./join/join-preview-page')).JoinPreviewPage,
  ),
  '/juku/invite/:token': lazyScreen(
    async () => (await import('./join/invite-accept-page')).InviteAcceptPage,
  ),
  '/juku/:classId': lazyScreen(async () => (await import('./class/class-page')).ClassPage),
  '/juku/:classId/assignments/:aid': lazyScreen(
    async () => (await import('./task/assignment-thread-screen')).AssignmentThreadScreen,
  ),
  '/juku/:classId/students/:userId': lazyScreen(
    async () => (await import('./teach/student-dashboard-screen')).StudentDashboardScreen,
  ),
};
