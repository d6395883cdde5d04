import { to } from '../../../src/core/places';
import { both, type Both } from '../../../src/core/text/language';
import { notify, takeBack } from '../../shared/notices';
import type { Learner, World } from '../../shared/world';
import { membersOf, studentsOf, type Classroom, type Task } from './classroom';

// What people are told of their classes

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

const pageOf = ({ id }: Classroom) => to('/juku/:classId', { classId: id });
const taskPage = ({ id: classId }: Classroom, { id: aid }: Task) =>
  to('/juku/:classId/assignments/:aid', { classId, aid });

export const tellOfTask = (world: World, classroom: Classroom, task: Task): void =>
  tell(
    world,
    studentsOf(world, classroom),
    taskPage(classroom, task),
    both(`New task in ${classroom.name}`, `Tugas baru di ${classroom.name}`),
    same(task.title),
  );

export const tellAll = (world: World, classroom: Classroom, text: string): void =>
  tell(world, studentsOf(world, classroom), pageOf(classroom), same(classroom.name), same(text));

export const tellOfRequest = (world: World, classroom: Classroom, asking: Learner): void =>
  tell(world, staffOf(world, classroom), pageOf(classroom), askedBy(asking, classroom));

export function takeBackRequest(world: World, classroom: Classroom, asking: Learner): void {
  for (const person of staffOf(world, classroom)) {
    takeBack(world, person, askedBy(asking, classroom));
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
    pageOf(classroom),
    both(`You're in ${classroom.name}`, `Kamu sudah masuk ${classroom.name}`),
  );

export const tellFeedback = (
  world: World,
  classroom: Classroom,
  task: Task,
  student: Learner,
  said: Both,
): void =>
  tell(
    world,
    [student],
    taskPage(classroom, task),
    both(`Your Sensei on "${task.title}"`, `Komentar Sensei di "${task.title}"`),
    said,
  );

export const tellDecision = (world: World, person: Learner, isApproved: boolean): void =>
  tell(
    world,
    [person],
    to('/juku'),
    isApproved
      ? both('You can open a class now', 'Sekarang kamu bisa membuka kelas')
      : both("Your application wasn't approved", 'Pengajuanmu belum lolos'),
  );
