import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/** How a phone sorts notifications: learners can silence each channel by itself. */
export const PushChannel = enumeration('PushChannel', {
  study: 'study_reminders',
  social: 'social',
  classroom: 'classroom',
  competitive: 'competitive',
  system: 'system',
});
export type PushChannel = OneOf<typeof PushChannel>;

interface ChannelAbout {
  readonly name: string;
  readonly description: string;
  /** Also shows itself over what the learner is doing. */
  readonly isUrgent?: boolean;
}

/** As the settings of the phone list them. They keep the language in which they were made. */
export const channelAbouts: Readonly<Record<PushChannel, ChannelAbout>> = {
  study: { name: 'Study reminders', description: 'A nudge on days you have cards waiting.' },
  social: { name: 'Friends', description: 'Friend requests, and replies to your feedback.' },
  classroom: {
    name: 'Your class',
    description: 'Tasks, announcements and notes from your sensei.',
  },
  competitive: {
    name: 'Matches and tournaments',
    description: 'Match results and tournament rounds.',
    isUrgent: true,
  },
  system: {
    name: 'Account and service',
    description: 'Security, billing and anything about your account.',
  },
};

const channels: ReadonlyMap<string, PushChannel> = new Map([
  ['study_reminder', 'study'],
  ['achievement', 'study'],
  ['social', 'social'],
  ['feedback_reply', 'social'],
  ['classroom', 'classroom'],
  ['match_result', 'competitive'],
  ['tournament', 'competitive'],
]);

export const pushChannelOf = (kind: string): PushChannel => channels.get(kind) ?? 'system';
