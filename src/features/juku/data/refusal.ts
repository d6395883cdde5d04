/*
 * Names the reasons the server can give for refusing something about a class and picks the one
 * that fits a failure. Callers get a code to choose words by, with 'unknown' where there is no
 * reason to read.
 */
import type { ApiFailure } from '../../../core/network/failure';
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';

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

/** Why the server refuses something about a class; only such a refusal has a reason. */
export function classroomErrorCodeOf(failure: ApiFailure): ClassroomErrorCode {
  // A conflict with the code CLASS_FULL gives 'classFull'; a failure of a kind not listed here
  // gives 'unknown' without its code being looked at.
  const isRefusal =
    failure.is === 'forbidden' ||
    failure.is === 'notFound' ||
    failure.is === 'conflict' ||
    failure.is === 'gone';
  return isRefusal ? ClassroomErrorCode.fromWire(failure.code) : 'unknown';
}
