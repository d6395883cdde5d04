import { UiLocale } from '../../../src/core/models/account';
import { JlptLevel } from '../../../src/core/models/jlpt-level';
import { NotificationKind } from '../../../src/core/models/notification-kind';
import { ProfileVisibility } from '../../../src/core/models/settings';
import { syncedPreferences } from '../../../src/core/preferences/definitions';
import { notificationSettingKey } from '../../../src/core/settings/notification-prefs';
import type { SettingsBootstrap } from '../../../src/core/settings/settings-bootstrap';
import { FriendRequestPolicy } from '../../../src/features/settings/sections/privacy-choices';
import { peopleBlockedBy } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { newestOf } from '../../shared/newest-choices';
import { bodyOf, localeOf, ok, refuse, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import { Progress } from '../../study/progress';
import { isPace, paceOf } from '../../study/study-pace';

/** What learners choose, the same on all their devices. */
export function settings(routes: Routes): void {
  routes.get(
    '/api/settings/bootstrap',
    signedIn((context, learner) =>
      ok<BootstrapReply>(context, bootstrapOf(context.get('world'), learner, localeOf(context))),
    ),
  );
  routes.patch(
    '/api/user/settings',
    signedIn(async (context, learner) => {
      const body = await bodyOf(context);
      const { clientMutationId: _, ...changes } = body;
      // All or nothing: the device puts all of them back.
      const unfit = Object.entries(changes).find(([key, value]) => !accepts.get(key)?.(value));
      if (unfit) return refuse(context, 400, 'INVALID_SETTING', { field: unfit[0] });
      // A repeat may come after a newer choice.
      const world = context.get('world');
      doOnce(world, learner, body, () => {
        learner.settings = { ...learner.settings, ...newestOf(world, learner, body) };
        return null;
      });
      return ok(context);
    }),
  );
}

type Accepts = (value: unknown) => boolean;
const isFlag: Accepts = (value) => typeof value === 'boolean';

const notificationKeys = NotificationKind.members.flatMap((kind) => {
  const key = notificationSettingKey(kind);
  return key === null ? [] : [key];
});

/** What the account keeps, and which values it takes. */
const accepts = new Map<string, Accepts>([
  ...syncedPreferences.map((one): [string, Accepts] => [
    one.accountKey,
    (value) => one.decode(value) !== null || (value === null && one.defaultValue === null),
  ]),
  ...[...notificationKeys, 'leaderboardVisible', 'searchable'].map((key): [string, Accepts] => [
    key,
    isFlag,
  ]),
  ['pace', isPace],
  // Pages of an earlier version tell it here, with other choices.
  ['level', (value) => JlptLevel.fromWire(value) !== null],
  ['dailyGoal', (value) => Number.isInteger(value) && Number(value) > 0],
  ['uiLocale', (value) => UiLocale.fromWire(value) !== null],
  ['friendRequestPolicy', (value) => FriendRequestPolicy.fromWire(value) !== null],
  ['profileVisibility', (value) => ProfileVisibility.fromWire(value) !== null],
]);

type BootstrapReply = Told<SettingsBootstrap, 'settings'>;

const bootstrapOf = (world: World, learner: Learner, locale: UiLocale): BootstrapReply => {
  const { settings: chosen, linkedAccounts } = learner;
  return {
    // The application shows the goal and the pace as they are written here.
    settings: {
      ...chosen,
      dailyGoal: new Progress(world, learner).dailyGoal,
      pace: paceOf(learner).name[locale],
    },
    linkedAccounts,
    region: { region: 'SEA' },
    notifications: Object.fromEntries(notificationKeys.map((key) => [key, chosen[key]])),
    blockedCount: peopleBlockedBy(world, learner).length,
  };
};
