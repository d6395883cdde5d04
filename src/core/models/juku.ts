/*
 * Gives the vocabulary of classes, their members, assignments and errors, each member paired with
 * the text the server uses for it. Code handles the member name, such as 'coTeacher', and the wire
 * text 'CO_TEACHER' stays at the edge. Every list here also has an 'unknown' member, so code that
 * covers all the cases of a type has to answer for that one too.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const ClassMemberRole = enumeration('ClassMemberRole', {
  owner: 'OWNER',
  coTeacher: 'CO_TEACHER',
  assistant: 'ASSISTANT',
  student: 'STUDENT',
  unknown: '',
});
export type ClassMemberRole = OneOf<typeof ClassMemberRole>;

/**
 * 'left' and 'removed' both mean that a membership is over, and 'invited' and 'pending' that it
 * has not begun. Of the named states only 'active' is a membership that holds.
 */
export const ClassMemberStatus = enumeration('ClassMemberStatus', {
  invited: 'INVITED',
  pending: 'PENDING',
  active: 'ACTIVE',
  left: 'LEFT',
  removed: 'REMOVED',
  unknown: '',
});
export type ClassMemberStatus = OneOf<typeof ClassMemberStatus>;

/**
 * Both states other than 'active' have an error code of their own below: classArchived and
 * classSuspended.
 */
export const ClassStatus = enumeration('ClassStatus', {
  active: 'ACTIVE',
  archived: 'ARCHIVED',
  suspended: 'SUSPENDED',
  unknown: '',
});
export type ClassStatus = OneOf<typeof ClassStatus>;

/** How learners join a class. */
export const ClassJoinPolicy = enumeration('ClassJoinPolicy', {
  codeOpen: 'CODE_OPEN',
  codeApproval: 'CODE_APPROVAL',
  inviteOnly: 'INVITE_ONLY',
  unknown: '',
});
export type ClassJoinPolicy = OneOf<typeof ClassJoinPolicy>;

/**
 * Only 'practiceTarget' needs something to count, which AssignmentTargetKind names.
 */
export const AssignmentType = enumeration('AssignmentType', {
  lesson: 'LESSON',
  unit: 'UNIT',
  practiceTarget: 'PRACTICE_TARGET',
  assessment: 'ASSESSMENT',
  unknown: '',
});
export type AssignmentType = OneOf<typeof AssignmentType>;

/**
 * Shares 'archived' with ClassStatus, text included, so the compiler does not notice when that one
 * value is passed for the other.
 */
export const AssignmentStatus = enumeration('AssignmentStatus', {
  draft: 'DRAFT',
  published: 'PUBLISHED',
  archived: 'ARCHIVED',
  unknown: '',
});
export type AssignmentStatus = OneOf<typeof AssignmentStatus>;

/** What a practice-target assignment counts. */
export const AssignmentTargetKind = enumeration('AssignmentTargetKind', {
  srsWordsMastered: 'SRS_WORDS_MASTERED',
  srsKanaMastered: 'SRS_KANA_MASTERED',
  wordsCollected: 'WORDS_COLLECTED',
  conquestStars: 'CONQUEST_STARS',
  quizPass: 'QUIZ_PASS',
  readingPassages: 'READING_PASSAGES',
  translatePassages: 'TRANSLATE_PASSAGES',
  drawKanji: 'DRAW_KANJI',
  lessonsCompleted: 'LESSONS_COMPLETED',
  unknown: '',
});
export type AssignmentTargetKind = OneOf<typeof AssignmentTargetKind>;

/**
 * Finished work has two states, so a test for being done must accept 'completedLate' as well as
 * 'completed'.
 */
export const SubmissionState = enumeration('SubmissionState', {
  notStarted: 'NOT_STARTED',
  inProgress: 'IN_PROGRESS',
  completed: 'COMPLETED',
  completedLate: 'COMPLETED_LATE',
  unknown: '',
});
export type SubmissionState = OneOf<typeof SubmissionState>;

export const GuruApplicationStatus = enumeration('GuruApplicationStatus', {
  pending: 'PENDING',
  approved: 'APPROVED',
  rejected: 'REJECTED',
  revoked: 'REVOKED',
  unknown: '',
});
export type GuruApplicationStatus = OneOf<typeof GuruApplicationStatus>;

/**
 * These wire texts are in lower case, 'weekly_xp' and not 'WEEKLY_XP', unlike those of the other
 * lists here.
 */
export const LeaderboardMetric = enumeration('LeaderboardMetric', {
  weeklyXp: 'weekly_xp',
  weeklyReviews: 'weekly_reviews',
  weeklyLessons: 'weekly_lessons',
  unknown: '',
});
export type LeaderboardMetric = OneOf<typeof LeaderboardMetric>;

/**
 * The codes for missing rights are distinct: notAMember, notASensei, insufficientRole and
 * notVerifiedGuru can each be given an explanation of its own.
 */
export const ClassroomErrorCode = enumeration('ClassroomErrorCode', {
  notVerifiedGuru: 'NOT_VERIFIED_GURU',
  alreadyEnrolled: 'ALREADY_ENROLLED',
  classFull: 'CLASS_FULL',
  inviteExpired: 'INVITE_EXPIRED',
  invalidCode: 'INVALID_CODE',
  notAMember: 'NOT_A_MEMBER',
  notASensei: 'NOT_A_SENSEI',
  insufficientRole: 'INSUFFICIENT_ROLE',
  lastOwner: 'LAST_OWNER',
  blocked: 'BLOCKED',
  classSuspended: 'CLASS_SUSPENDED',
  classArchived: 'CLASS_ARCHIVED',
  consentRequired: 'CONSENT_REQUIRED',
  studentNotVisible: 'STUDENT_NOT_VISIBLE',
  alreadyApplied: 'ALREADY_APPLIED',
  featureDisabled: 'FEATURE_DISABLED',
  unknown: '',
});
export type ClassroomErrorCode = OneOf<typeof ClassroomErrorCode>;
