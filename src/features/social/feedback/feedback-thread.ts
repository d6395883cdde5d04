/*
 * Defines the records for threads and messages, the readers that build them from JSON, and the
 * words shown for each category. Readers demand the fields a record cannot do without and give the
 * others a fallback, so an odd value in a lesser field does not cost the whole record. The
 * repository uses the readers, and the views use the records and words.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import { enumeration } from '../../../core/records/enumeration';
import { droppingReader, needed } from '../../../core/records/json/readers';
import { dateOrNull, isTrue, readJsonInt, textOrNull } from '../../../core/records/json/values';
import { flag, int, optional, text, time, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { both, type Both } from '../../../core/text/language';

/**
 * The keys are the names in the code, the values those on the wire. Drafts are restored by
 * comparing with the keys, so renaming a key makes a kept draft lose its category.
 */
export const FeedbackCategory = enumeration('FeedbackCategory', {
  bug: 'bug',
  feature: 'feature',
  general: 'general',
  content: 'content',
  uiUx: 'ui_ux',
  userReport: 'user_report',
});
export type FeedbackCategory = OneOf<typeof FeedbackCategory>;

/**
 * The server's word for the team is 'admin', so authors are read by parseMessageAuthor and not by
 * these names.
 */
const MessageAuthor = enumeration('MessageAuthor', ['learner', 'team']);
type MessageAuthor = OneOf<typeof MessageAuthor>;

/** Something that the learner has written to the team, or a report of theirs. */
export class FeedbackThread extends record('FeedbackThread', {
  reportReason: optional(text),
  reportedUserName: optional(text),
  id: int,
  category: FeedbackCategory,
  message: text,
  createdAt: time,
  anonymous: flag,
  /** The team wrote last. */
  isAnswered: flag,
}) {}

export class FeedbackMessage extends record('FeedbackMessage', {
  id: int,
  authorKind: MessageAuthor,
  body: text,
  createdAt: time,
}) {}

/**
 * A category this app does not know still gives a thread with a label, namely General.
 */
const parseFeedbackCategory = (value: unknown): FeedbackCategory =>
  FeedbackCategory.fromWire(value) ?? 'general';

/**
 * Anything but 'admin' counts as the learner, a missing value too.
 */
const parseMessageAuthor = (value: unknown): MessageAuthor =>
  value === 'admin' ? 'team' : 'learner';

/**
 * Without id, message or createdAt there is no thread. An empty message does pass, as a report may
 * come without text. The name goes through personNameOrNull, which takes out signs that would turn
 * the text after it.
 */
export const readFeedbackThread = droppingReader(FeedbackThread, {
  reportReason: textOrNull,
  reportedUserName: personNameOrNull,
  id: needed(readJsonInt),
  category: parseFeedbackCategory,
  message: needed(textOrNull),
  createdAt: needed(dateOrNull),
  anonymous: isTrue,
  isAnswered: isTrue,
});

export const readFeedbackMessage = droppingReader(FeedbackMessage, {
  id: needed(readJsonInt),
  authorKind: parseMessageAuthor,
  body: needed(textOrNull),
  createdAt: needed(dateOrNull),
});

/**
 * The Record type asks for every category, so a new one does not compile until it has words here
 * and in hints.
 */
const labels: Readonly<Record<FeedbackCategory, Both>> = {
  bug: both('Bug', 'Masalah teknis'),
  feature: both('Feature', 'Fitur baru'),
  general: both('General', 'Umum'),
  content: both('Content', 'Konten'),
  uiUx: both('UI/UX', 'Antarmuka'),
  userReport: both('User report', 'Laporan pengguna'),
};

/**
 * Placeholders for the compose sheet. The one for userReport is there because the type demands it;
 * the sheet does not offer that category.
 */
const hints: Readonly<Record<FeedbackCategory, Both>> = {
  bug: both('What happened, and on which screen?', 'Apa yang terjadi, di layar mana?'),
  feature: both('Which feature would help you study?', 'Fitur apa yang akan membantumu belajar?'),
  general: both("Anything you'd like us to know", 'Apa pun yang ingin kamu sampaikan'),
  content: both('Which word or sentence is wrong?', 'Kata atau kalimat mana yang keliru?'),
  uiUx: both("What's confusing or hard to use", 'Bagian yang membingungkan atau sulit dipakai'),
  userReport: both('When and where it happened', 'Waktu dan tempat kejadiannya'),
};

export const feedbackCategoryLabel = (category: FeedbackCategory): Both => labels[category];

/** What helps the team to understand it. */
export const feedbackCategoryHint = (category: FeedbackCategory): Both => hints[category];
