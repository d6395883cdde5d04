import { to } from '../../../src/core/places';
import { both, type Both } from '../../../src/core/text/language';
import { classPlace, discussionPlace } from '../../../src/features/juku/data/class-place';
import { notify, readAbout, takeBack } from '../../shared/notices';
import type { Learner, World } from '../../shared/world';
import { haveToMeet, membersOf, studentsOf, type Classroom, type Task } from './classroom';

// What people are told of their classes. Each message opens the very place that it speaks of.

const same = (text: string): Both => both(text, text);

const tell = (
  world: World,
  people: readonly Learner[],
  link: string,
  title: Both,
  body?: Both,
): void => {
  for (const person of people) {
    notify(world, person, { kind: 'classroom', title, link, ...(body && { body }) });
  }
};

const taskPage = ({ id: classId }: Classroom, { id: aid }: Task) =>
  to('/juku/:classId/assignments/:aid', { classId, aid });

const newTask = ({ name }: Classroom) => both(`New task in ${name}`, `Tugas baru di ${name}`);

export const tellOfTask = (world: World, classroom: Classroom, task: Task): void =>
  tell(
    world,
    studentsOf(world, classroom),
    taskPage(classroom, task),
    newTask(classroom),
    same(task.title),
  );

/** A task that no longer waits for a student is no news for them. */
export const endNewsOfTask = (
  world: World,
  classroom: Classroom,
  task: Task,
  student: Learner,
): void => readAbout(world, student, taskPage(classroom, task), newTask(classroom));

export const tellAll = (world: World, classroom: Classroom, text: string): void =>
  tell(
    world,
    studentsOf(world, classroom),
    classPlace(classroom.id, 'announcements'),
    same(classroom.name),
    same(text),
  );

/** Those who teach, and those who have written there. Of a lively talk the last word of each is enough. */
export function tellOfComment(
  world: World,
  classroom: Classroom,
  task: Task,
  author: Learner,
  text: string,
): void {
  const link = discussionPlace(classroom.id, task.id);
  const { displayName: name } = author;
  const title = both(`${name} on "${task.title}"`, `${name} di "${task.title}"`);
  const hasWritten = new Set(task.comments.map(({ userId }) => userId));
  const people = membersOf(world, classroom)
    .filter(({ person, role }) => role !== 'student' || hasWritten.has(person.id))
    .flatMap(({ person }) => (person === author ? [] : [person]));
  for (const person of people) {
    takeBack(world, person, title, { link, about: author.id });
    notify(world, person, {
      kind: 'classroom',
      title,
      body: same(text),
      link,
      about: author.id,
      evenIfApart: haveToMeet(classroom, [author.id, person.id]),
    });
  }
  readAbout(world, author, link);
}

export function tellOfRequest(world: World, classroom: Classroom, asking: Learner): void {
  const link = classPlace(classroom.id, 'overview');
  const notice = { kind: 'classroom', title: askedBy(asking, classroom), link } as const;
  for (const person of staffOf(world, classroom)) {
    notify(world, person, { ...notice, about: asking.id });
  }
}

export function takeBackRequest(world: World, classroom: Classroom, asking: Learner): void {
  for (const person of staffOf(world, classroom)) {
    takeBack(world, person, askedBy(asking, classroom), { about: asking.id });
  }
}

const staffOf = (world: World, classroom: Classroom): readonly Learner[] =>
  membersOf(world, classroom).flatMap(({ person, role }) => (role === 'student' ? [] : [person]));

const askedBy = ({ displayName }: Learner, { name }: Classroom): Both =>
  both(`${displayName} wants to join ${name}`, `${displayName} ingin masuk ${name}`);

export const tellApproved = (world: World, classroom: Classroom, person: Learner): void =>
  tell(
    world,
    [person],
    classPlace(classroom.id),
    both(`You're in ${classroom.name}`, `Kamu sudah masuk ${classroom.name}`),
  );

/** Where the next class begins. */
const entrance = to('/juku');

const refused = ({ name }: Classroom) =>
  both(
    `Your request to join ${name} wasn't approved`,
    `Permintaanmu untuk masuk ${name} tidak disetujui`,
  );

export const tellRefused = (world: World, classroom: Classroom, person: Learner): void =>
  tell(world, [person], entrance, refused(classroom));

const removed = ({ name }: Classroom) =>
  both(`You're no longer in ${name}`, `Kamu tidak lagi terdaftar di ${name}`);

export const tellRemoved = (world: World, classroom: Classroom, person: Learner): void =>
  tell(world, [person], entrance, removed(classroom));

/** For who is in the class after all. */
export function takeBackFarewell(world: World, classroom: Classroom, person: Learner): void {
  for (const title of [refused, removed]) takeBack(world, person, title(classroom));
}

const closed = ({ name }: Classroom) => both(`${name} has closed`, `${name} sudah ditutup`);

export const tellClosed = (world: World, classroom: Classroom, people: readonly Learner[]): void =>
  tell(world, people, entrance, closed(classroom));

export function takeBackClosed(world: World, classroom: Classroom): void {
  for (const { person } of membersOf(world, classroom)) takeBack(world, person, closed(classroom));
}

/** The same again, or words that were mended since, are told once. */
export function tellFeedback(
  world: World,
  classroom: Classroom,
  task: Task,
  student: Learner,
  { said, before }: { readonly said: Both | null; readonly before: Both | null },
): void {
  const link = taskPage(classroom, task);
  const title = both(`Your Sensei on "${task.title}"`, `Komentar Sensei di "${task.title}"`);
  for (const body of [said, before]) if (body) takeBack(world, student, title, { body, link });
  if (said) tell(world, [student], link, title, said);
}

export const tellDecision = (world: World, person: Learner, isApproved: boolean): void =>
  tell(
    world,
    [person],
    entrance,
    isApproved
      ? both('You can open a class now', 'Sekarang kamu bisa membuka kelas')
      : both("Your application wasn't approved", 'Pengajuanmu belum lolos'),
  );
