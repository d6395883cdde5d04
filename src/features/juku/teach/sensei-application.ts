import { noticeProvider } from '../../../core/design/overlay/notices';
import type { UiLocale } from '../../../core/models/account';
import { authPortalProvider } from '../../../core/platform/auth-portal';
import type { Scope } from '../../../core/state/ref';
import { appEnvProvider } from '../../../core/system/environment';
import { both } from '../../../core/text/language';

/** Opens the page on which learners apply to teach; it is no part of the application. */
export async function openSenseiApplication(ref: Scope, locale: UiLocale): Promise<void> {
  const address = `${ref.read(appEnvProvider).website}/${locale}/juku/apply`;
  if (await ref.read(authPortalProvider).openInBrowser(address)) return;
  const text = both(
    "Your application didn't go through, so try again in a moment",
    'Pengajuan belum terkirim, coba beberapa saat lagi',
  );
  ref.control(noticeProvider).show({ text });
}
