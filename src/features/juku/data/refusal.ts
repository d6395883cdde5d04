import { ClassroomErrorCode } from '../../../core/models/juku';
import type { ApiFailure } from '../../../core/network/failure';

/** Why the server refuses something about a class; only such a refusal has a reason. */
export function classroomErrorCodeOf(failure: ApiFailure): ClassroomErrorCode {
  const isRefusal =
    failure.is === 'forbidden' ||
    failure.is === 'notFound' ||
    failure.is === 'conflict' ||
    failure.is === 'gone';
  return isRefusal ? ClassroomErrorCode.fromWire(failure.code) : 'unknown';
}
