/*
 * Describes the steps of joining a class: what is seen before, what came of it, and the class that
 * stands in the way. Each record has a reader that gives null when a required text is missing and
 * fills in or leaves empty what it can do without. JukuRepository reads the answer to a code or an
 * invitation with readJoinResult, and sends ClassJoinPolicy back in its wire words when a class is
 * created.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import { enumeration } from '../../../core/records/enumeration';
import { droppingReader, needed, or } from '../../../core/records/json/readers';
import { readJsonIntOrZero, stringOrNull, textOrNull } from '../../../core/records/json/values';
import { int, optional, text, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { carrying } from './carrying';

export const ClassMemberStatus = enumeration('ClassMemberStatus', {
  invited: 'INVITED',
  pending: 'PENDING',
  active: 'ACTIVE',
  left: 'LEFT',
  removed: 'REMOVED',
  unknown: '',
});
export type ClassMemberStatus = OneOf<typeof ClassMemberStatus>;

/** How learners join a class. */
export const ClassJoinPolicy = enumeration('ClassJoinPolicy', {
  codeOpen: 'CODE_OPEN',
  codeApproval: 'CODE_APPROVAL',
  inviteOnly: 'INVITE_ONLY',
  unknown: '',
});
export type ClassJoinPolicy = OneOf<typeof ClassJoinPolicy>;

/** What a learner sees of a class before they join. */
export class JoinPreview extends record('JoinPreview', {
  name: text,
  description: optional(text),
  ownerName: text,
  studentCount: int,
  joinPolicy: ClassJoinPolicy,
}) {}

/**
 * The id must be there although the preview does not keep it; an answer without one is refused
 * before its other fields are read.
 */
export const readJoinPreview = carrying(
  ['id'],
  droppingReader(JoinPreview, {
    name: needed(textOrNull),
    description: stringOrNull,
    ownerName: or(personNameOrNull, ''),
    studentCount: readJsonIntOrZero,
    joinPolicy: ClassJoinPolicy.fromWire,
  }),
);

export class JoinResult extends record('JoinResult', {
  classroomId: text,
  name: text,
  /** Pending while the Sensei has not decided. */
  status: ClassMemberStatus,
}) {}

/**
 * The id is what leads on to the class, so it is required; a missing name only becomes empty.
 */
export const readJoinResult = droppingReader(JoinResult, {
  classroomId: needed(textOrNull),
  name: or(textOrNull, ''),
  status: ClassMemberStatus.fromWire,
});

/** The class that keeps a learner from joining another. */
export class CurrentClassRef extends record('CurrentClassRef', {
  currentClassId: text,
  currentClassName: text,
}) {}

/**
 * Both texts are required, so a reference is either complete or null, and whoever shows it need
 * not handle half of one.
 */
export const readCurrentClassRef = droppingReader(CurrentClassRef, {
  currentClassId: needed(textOrNull),
  currentClassName: needed(textOrNull),
});
