/*
 * Describes a public profile and reads it from server JSON. Id, username and display name are
 * required, and without one of them the result is null; other gaps become null, zero or false. The
 * figures come from a nested object, and the standing is read by its own reader, so an incomplete
 * one is lost without taking the profile with it.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import { RankTier, rankTierById } from '../../../core/models/rank-ladder';
import { ProfileVisibility } from '../../../core/models/settings';
import {
  droppingReader,
  from,
  ifPresent,
  lenientReader,
  needed,
  type Rule,
} from '../../../core/records/json/readers';
import {
  dateOrNull,
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
} from '../../../core/records/json/values';
import { flag, int, optional, text, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** What the one who looks is to the person. */
class ProfileViewer extends record('ProfileViewer', { isSelf: flag, isFriend: flag }) {}

export class ProfileStanding extends record('ProfileStanding', { mmr: int, tier: RankTier }) {}

/** What a learner shows of themselves. */
export class PublicProfile extends record('PublicProfile', {
  id: text,
  username: text,
  displayName: text,
  avatarUrl: optional(text),
  viewer: ProfileViewer,
  joinedAt: optional(time),
  level: optional(text),
  xp: int,
  currentStreak: int,
  longestStreak: int,
  wordsCollected: int,
  standing: optional(ProfileStanding),
  /** Only the person themselves is told. */
  visibility: optional(ProfileVisibility),
}) {}

/**
 * Looks up the field's own name inside "learning", so xp comes from learning.xp. A missing object
 * or a value such as '5' gives 0.
 */
const learned: Rule<number> = (_, key, json) => readJsonIntOrZero(mapOrEmpty(json.learning)[key]);

const tierOrNull: Rule<RankTier | null> = (value) => {
  // Two kinds of bad id part ways here: '8' is no number and gives null, while 99 is a number off
  // the ladder and throws.
  const id = readJsonInt(value);
  return id === null ? null : rankTierById(id);
};

/**
 * Rating and tier stand or fall together, so a standing with just one of them reads as null.
 */
const readProfileStanding = droppingReader(ProfileStanding, {
  mmr: needed(readJsonInt),
  tier: needed(from('tierId', tierOrNull)),
});

/** Null for what is no profile. Throws when the tier is none of the ladder. */
export const readPublicProfile = droppingReader(PublicProfile, {
  id: needed(textOrNull),
  username: needed(textOrNull),
  displayName: needed(personNameOrNull),
  avatarUrl: textOrNull,
  viewer: lenientReader(ProfileViewer, { isSelf: isTrue, isFriend: isTrue }),
  joinedAt: dateOrNull,
  level: textOrNull,
  xp: learned,
  currentStreak: learned,
  longestStreak: learned,
  wordsCollected: learned,
  standing: readProfileStanding,
  visibility: ifPresent((value) => ProfileVisibility.fromWire(value) ?? 'public'),
});
