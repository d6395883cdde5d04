/*
 * Maps each settings address to the same lazily loaded screen, opened at a given section or at
 * none.
 */
import { lazyScreen } from '../../core/router/lazy-screen';
import type { SettingsSection } from './sections/all-sections';

const settings = (initialSection?: SettingsSection) =>
  lazyScreen(async () => {
    // Importing inside the callback keeps the screen's code unloaded until lazyScreen runs it.
    const { SettingsScreen } = await import('./settings-screen');
    // Without a section the prop is left out altogether, not passed as undefined.
    return () => <SettingsScreen {...(initialSection && { initialSection })} />;
  });

export const settingsRoutes = {
  '/settings': settings(),
  '/settings/account': settings('account'),
  '/settings/appearance': settings('appearance'),
  '/settings/audio': settings('audio'),
  '/settings/data': settings('data'),
  '/settings/notifications': settings('notifications'),
  '/settings/privacy': settings('privacy'),
  '/settings/study': settings('study'),
};
