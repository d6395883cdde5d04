import { comingPage } from '../../core/design/components/coming-page';

export const authRoutes = {
  '/auth/login': comingPage('Sign in', 'Masuk'),
  '/auth/callback': comingPage('Signing you in', 'Sedang masuk'),
  '/auth/error': comingPage('Sign-in did not work', 'Masuk tidak berhasil'),
  '/auth/forgot-password': comingPage('Forgot password', 'Lupa kata sandi'),
  '/auth/reset-password': comingPage('New password', 'Kata sandi baru'),
  '/auth/verify-email': comingPage('Verify email', 'Verifikasi email'),
};
