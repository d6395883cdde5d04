import { Region } from '../models/account';
import { ifPresent, lenientReader, listOf, or } from '../records/json/readers';
import {
  booleanOrNull,
  dateOrNull,
  mapOrEmpty,
  readJsonInt,
  stringOrNull,
} from '../records/json/values';
import { anything, flag, int, list, map, optional, text, time } from '../records/kinds';
import { record } from '../records/record';

/** Which notifications the learner wants, and how they may arrive. */
class NotificationPrefs extends record('NotificationPrefs', {
  adminAction: flag,
  broadcast: flag,
  achievement: flag,
  classroom: flag,
  studyReminder: flag,
  emailEnabled: flag,
  pushEnabled: flag,
}) {}

class LinkedAccount extends record('LinkedAccount', { provider: text }) {}

/** A change of region that the learner has asked for and nobody has decided yet. */
class RegionChangeRequest extends record('RegionChangeRequest', {}) {}

export class RegionInfo extends record('RegionInfo', {
  region: optional(Region),
  nextChangeAvailableAt: optional(time),
  pendingRequest: optional(RegionChangeRequest),
}) {}

/** What the settings screens need of the account, in one reply. */
export class SettingsBootstrap extends record('SettingsBootstrap', {
  settings: optional(map(text, anything())),
  linkedAccounts: optional(list(LinkedAccount)),
  region: optional(RegionInfo),
  notifications: optional(NotificationPrefs),
  blockedCount: optional(int),
}) {}

const wanted = or(booleanOrNull, true);
const unwanted = or(booleanOrNull, false);

const readNotificationPrefs = lenientReader(NotificationPrefs, {
  adminAction: wanted,
  broadcast: wanted,
  achievement: wanted,
  classroom: wanted,
  studyReminder: wanted,
  emailEnabled: unwanted,
  pushEnabled: unwanted,
});

const readLinkedAccount = lenientReader(LinkedAccount, { provider: or(stringOrNull, '') });

const readRegionInfo = lenientReader(RegionInfo, {
  region: Region.fromWire,
  nextChangeAvailableAt: dateOrNull,
  pendingRequest: ifPresent(() => new RegionChangeRequest()),
});

export const readSettingsBootstrap = lenientReader(SettingsBootstrap, {
  settings: ifPresent((settings) => new Map(Object.entries(mapOrEmpty(settings)))),
  linkedAccounts: ifPresent(listOf(readLinkedAccount)),
  region: ifPresent(readRegionInfo),
  notifications: ifPresent(readNotificationPrefs),
  blockedCount: readJsonInt,
});
