import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { statsZoneOrUtc } from '../../../core/records/day-zone';

/** The learner's own days; those of UTC for a guest. */
export const statsDayZone = provider('statsDayZone', (ref) =>
  statsZoneOrUtc(
    ref.watch(sessionProvider, (session) =>
      session.is === 'active' ? session.account.settings.get('timezone') : null,
    ),
  ),
);
