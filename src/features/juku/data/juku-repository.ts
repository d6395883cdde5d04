/*
 * Sends the changes that learners and teachers make to classes. Nearly all methods hand path
 * parts, a reader and a body to `post`, which builds the address and applies the shared terms;
 * creating a class calls the client itself. Written texts arrive sealed, with an id that goes
 * along as `clientMutationId`, so sending the same sealed text again repeats the same id. Failures
 * come back as a Result that the caller has to look at.
 */
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Sealed } from '../../../core/data/draft';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import type { JsonBody } from '../../../core/network/engine';
import type { DataReader } from '../../../core/network/envelope';
import { Ok, type Result } from '../../../core/network/failure';
import { fieldsReader } from '../../../core/records/json/readers';
import { isTrue, mapOrEmpty, stringOrNull } from '../../../core/records/json/values';
import { readAssignmentComment } from './assignment';
import { classPath } from './class-path';
import { readClassAnnouncement, readClassroom } from './classroom';
import { ClassJoinPolicy, readJoinResult } from './joining';
import { classroomErrorCodeOf } from './refusal';

export interface NewClass {
  readonly name: string;
  readonly description: string;
  readonly joinPolicy: ClassJoinPolicy;
}

type SealedText = Sealed<{ readonly text: string }>;

/** What a Sensei tells a student about a task; only what is given is changed. */
export interface StudentFeedback {
  readonly comment?: string;
  readonly praiseKey?: string;
  /**
   * The type allows only true: feedback can mark a task as done, but has no way to say that it is
   * not.
   */
  readonly markDone?: true;
  /** Words are told once, however often they are sent. */
  readonly clientMutationId?: string;
}

interface ClassReport {
  readonly reason: string | null;
  readonly details: string;
}

/**
 * `kind` is sent as it stands. The names in here are not sent with the report.
 */
export type ClassReportTarget =
  | { readonly kind: 'class'; readonly name: string }
  | { readonly kind: 'announcement'; readonly id: string }
  | { readonly kind: 'member'; readonly userId: string; readonly displayName: string };

export interface EvaluationReply {
  readonly justCompleted: boolean;
}

const evaluationFields = fieldsReader<EvaluationReply>({ justCompleted: isTrue });

/** A change reaches all members and tasks of a class. */
const terms = { weight: 3 };

/** All that learners and teachers change about classes. What they read of them: `readings.ts`. */
export class JukuRepository {
  constructor(private readonly api: ApiClient) {}

  /**
   * The code becomes one part of the path and is encoded there, so 'A/B' ends in `join/A%2FB` and
   * cannot add a part. Written as an arrow function, it can be handed on by itself and keeps
   * `this`; createClass, leaveClass and reportInClassroom cannot.
   */
  joinClassByCode = (code: string) => this.post(['join', code], readJoinResult);

  acceptClassInvite = (token: string) => this.post(['invite', 'accept', token], readJoinResult);

  createClass({ written: { name, description, joinPolicy }, id }: Sealed<NewClass>) {
    // A description of blanks trims to an empty text, and spreading that adds no key, so the field
    // is left out instead of sent empty.
    const about = description.trim();
    const body = {
      name: name.trim(),
      ...(about && { description: about }),
      joinPolicy: ClassJoinPolicy.wire[joinPolicy],
      clientMutationId: id,
    };
    // This address ends in a slash, which `post` cannot produce: `classPath()` without parts gives
    // '/api/classroom', and the slash is added here.
    return this.api.postJson(`${classPath()}/`, readClassroom, body, terms);
  }

  /** Also takes back a request to join. Who is outside already has what they want. */
  async leaveClass(classId: string): Promise<Result<null>> {
    const answer = await this.post([classId, 'leave'], ignoreData);
    // Only this one refusal turns into success. Other failures, such as a lost connection, go back
    // to the caller unchanged.
    const isOutside = answer.is === 'Err' && classroomErrorCodeOf(answer.failure) === 'notAMember';
    return isOutside ? Ok(null) : answer;
  }

  /** Measures what the learner has reached; true when that has just finished the task. */
  evaluateAssignment = (classId: string, assignmentId: string) =>
    this.post(
      [classId, 'assignments', assignmentId, 'evaluate'],
      (data) => evaluationFields(mapOrEmpty(data)).justCompleted,
    );

  postAssignmentComment = (classId: string, assignmentId: string, { written, id }: SealedText) =>
    this.post([classId, 'assignments', assignmentId, 'comments'], readAssignmentComment, {
      body: written.text.trim(),
      clientMutationId: id,
    });

  /** Gives the id of the new task. */
  createAssignment = (classId: string, body: JsonBody) =>
    this.post([classId, 'assignments'], (data) => stringOrNull(mapOrEmpty(data).id), body);

  postAnnouncement = (classId: string, { written, id }: SealedText) =>
    this.post([classId, 'announcements'], readClassAnnouncement, {
      body: written.text.trim(),
      pinned: false,
      clientMutationId: id,
    });

  decideJoinRequest = (classId: string, userId: string, approve: boolean) =>
    this.post([classId, 'join-requests', userId, 'decide'], ignoreData, { approve });

  removeClassMember = (classId: string, userId: string) =>
    this.post([classId, 'members', userId, 'remove'], ignoreData);

  /**
   * The keys the caller gave are spread into the body beside the student. The feedback is not
   * sealed, so its mutation id is sent only if the caller has put one in.
   */
  postStudentFeedback = (
    classId: string,
    assignmentId: string,
    studentId: string,
    feedback: StudentFeedback,
  ) =>
    this.post([classId, 'assignments', assignmentId, 'feedback'], ignoreData, {
      studentId,
      ...feedback,
    });

  /**
   * A report on the class itself needs no further id, as the class is already in the path. An
   * announcement adds `targetId`, a member `reportedUserId`. A null reason is sent as null, while
   * blank details are left out.
   */
  reportInClassroom(
    classId: string,
    target: ClassReportTarget,
    { written: { reason, details }, id }: Sealed<ClassReport>,
  ) {
    const detail = details.trim();
    return this.post([classId, 'report'], ignoreData, {
      targetKind: target.kind,
      reason,
      ...(target.kind === 'announcement' && { targetId: target.id }),
      ...(target.kind === 'member' && { reportedUserId: target.userId }),
      ...(detail && { detail }),
      clientMutationId: id,
    });
  }

  /**
   * Calls without a body, such as joining or leaving, send an empty object. The parts must come in
   * raw, since classPath encodes them and would encode them twice otherwise.
   */
  private post<T>(
    place: readonly string[],
    read: DataReader<T>,
    body: JsonBody = {},
  ): Promise<Result<T>> {
    return this.api.postJson(classPath(...place), read, body, terms);
  }
}

export const jukuRepositoryProvider = provider(
  'jukuRepositoryProvider',
  (ref) => new JukuRepository(ref.watch(apiClientProvider)),
  { auto: true },
);
