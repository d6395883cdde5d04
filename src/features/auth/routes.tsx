import { ForgotPasswordScreen } from './forgot-password-screen';
import { ResetPasswordScreen } from './reset-password-screen';
import { SignInCallbackScreen, SignInErrorScreen } from './sign-in-return';
import { SignInScreen } from './sign-in-screen';
import { VerifyEmailScreen } from './verify-email-screen';

export const authRoutes = {
  '/auth/login': SignInScreen,
  '/auth/callback': SignInCallbackScreen,
  '/auth/error': SignInErrorScreen,
  '/auth/forgot-password': ForgotPasswordScreen,
  '/auth/reset-password': ResetPasswordScreen,
  '/auth/verify-email': VerifyEmailScreen,
};
