import { lazyScreen } from '../../core/router/lazy-screen';

const signInReturn = () => import('./sign-in-return');

export const authRoutes = {
  '/auth/login': lazyScreen(async () => (await import('./sign-in-screen')).SignInScreen),
  '/auth/callback': lazyScreen(async () => (await signInReturn()).SignInCallbackScreen),
  '/auth/error': lazyScreen(async () => (await signInReturn()).SignInErrorScreen),
  '/auth/forgot-password': lazyScreen(
    async () => (await import('./forgot-password-screen')).ForgotPasswordScreen,
  ),
  '/auth/reset-password': lazyScreen(
    async () => (await import('./reset-password-screen')).ResetPasswordScreen,
  ),
  '/auth/verify-email': lazyScreen(
    async () => (await import('./verify-email-screen')).VerifyEmailScreen,
  ),
};
