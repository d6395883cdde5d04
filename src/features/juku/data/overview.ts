/*
 * Describes where a learner stands with classes and reads that from the server's answer. The class
 * attended and the classes taught share one entry type, and small readers for the entry, the
 * pending request and the teaching application feed `readJukuOverview`, the one reader that other
 * modules can import. Two of its parts come from the `me` object beside the overview, the rest
 * from the overview's own fields.
 */
import { enumeration } from '../../../core/records/enumeration';
import {
  droppingReader,
  from,
  lenientReader,
  listOrNull,
  needed,
} from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  stringOrNull,
} from '../../../core/records/json/values';
import { flag, int, list, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { carrying } from './carrying';
import { Classroom, readClassroom } from './classroom';

export const GuruApplicationStatus = enumeration('GuruApplicationStatus', {
  pending: 'PENDING',
  approved: 'APPROVED',
  rejected: 'REJECTED',
  revoked: 'REVOKED',
  unknown: '',
});
export type GuruApplicationStatus = OneOf<typeof GuruApplicationStatus>;

export class JukuClassEntry extends record('JukuClassEntry', {
  classroom: Classroom,
  /** What the student still has to do there. */
  pendingAssignments: int,
  /** What waits for the Sensei. */
  openSubmissions: optional(int),
}) {}

/**
 * The class comes from the key `summary`, though the record calls it `classroom`.
 * `openSubmissions` may stay null, so whoever shows it picks a fallback, as the class card does
 * with 0.
 */
const readJukuClassEntry = droppingReader(JukuClassEntry, {
  classroom: needed(from('summary', readClassroom)),
  pendingAssignments: readJsonIntOrZero,
  openSubmissions: readJsonInt,
});

export class PendingClassRequest extends record('PendingClassRequest', {
  classroomId: text,
  name: text,
}) {}

const readPendingClassRequest = droppingReader(PendingClassRequest, {
  classroomId: needed(stringOrNull),
  name: needed(stringOrNull),
});

/** The learner's wish to teach. */
export class GuruApplication extends record('GuruApplication', {
  status: GuruApplicationStatus,
  /** What the admin says to it. */
  decisionNote: optional(text),
}) {}

const readGuruApplication = carrying(
  ['id'],
  droppingReader(GuruApplication, {
    status: GuruApplicationStatus.fromWire,
    decisionNote: stringOrNull,
  }),
);

/** Where the learner stands with classes. */
export class JukuOverview extends record('JukuOverview', {
  /** May open classes. */
  verifiedGuru: flag,
  application: optional(GuruApplication),
  asStudent: optional(JukuClassEntry),
  asSensei: optional(list(JukuClassEntry)),
  pendingRequest: optional(PendingClassRequest),
}) {
  /**
   * Null and an empty list both give false, so the page shows no heading above nothing.
   */
  get teachesAny(): boolean {
    return this.asSensei !== null && this.asSensei.length > 0;
  }
}

export const readJukuOverview = lenientReader(JukuOverview, {
  // Taken from `me`, not from the value under this key, which is why the first two arguments go
  // unused.
  verifiedGuru: (_, _key, { me }) => isTrue(mapOrEmpty(me).verifiedGuru),
  application: (_, _key, { me }) => readGuruApplication(mapOrEmpty(me).application),
  asStudent: readJukuClassEntry,
  asSensei: listOrNull(readJukuClassEntry),
  pendingRequest: readPendingClassRequest,
});
