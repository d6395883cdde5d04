import { randomUUID } from 'node:crypto';

import { isoText } from '../../../src/core/records/time';
import { Standing } from '../../course/standing';
import { learnBefore } from '../../seeds/past-lessons';
import { studyBefore } from '../../seeds/past-study';
import { newLearner, teacher } from '../../shared/learners';
import type { Learner, World } from '../../shared/world';
import { Study } from '../../study/study';
import { decide } from './applications';
import { enroll, openClass, workOn, writtenNow, type Classroom, type Task } from './classroom';
import { finishTasks } from './tasks';

const day = 86_400_000;

/** How many cards of each kind and lessons they have done, and for how many days they have rested. */
const students: readonly (readonly [name: string, cards: number, lessons: number, rest: number])[] =
  [
    ['Aditya', 30, 14, 0],
    ['Agnes', 44, 26, 0],
    ['Ayu', 24, 9, 0],
    ['Bayu Saputra', 16, 3, 9],
    ['Bima', 28, 12, 0],
    ['Citra', 40, 20, 0],
    ['Dimas', 18, 7, 0],
    ['Eka', 36, 18, 0],
    ['Farhan', 26, 10, 0],
    ['Gita', 20, 8, 0],
    ['Hana', 32, 16, 0],
    ['Indra', 8, 1, 9],
  ];

/**
 * A class that is under way. Made when somebody first asks for a class: so many learners with a past
 * take a moment, which most tests can do without.
 */
export function beginFirstClass(world: World): Promise<void> {
  const begun = beginnings.get(world) ?? begin(world);
  beginnings.set(world, begun);
  return begun;
}

const beginnings = new WeakMap<World, Promise<void>>();

async function begin(world: World): Promise<void> {
  const owner = world.learnerByEmail(teacher.email);
  if (!owner || owner.parts.teaching) return;
  decide(owner, 'approved');
  const classroom = openClass(world, owner, {
    name: 'Kelas N5 Malam',
    description: 'Dari nol sampai JLPT N5, pelan-pelan dan bersama-sama.',
    joinPolicy: 'codeOpen',
    code: teacher.classCode,
  });
  fill(classroom, owner);
  for (const [name, cards, lessons, rest] of students) {
    const student = studentNamed(name, owner);
    world.state.learners.push(student);
    enroll(classroom, student, Date.now() - 30 * day);
    // All that they have learned counts for the first tasks.
    for (const first of classroom.tasks) workOn(first, student).start = { at: 0, done: 0 };
    const study = new Study(world, student);
    const until = Date.now() - rest * day;
    studyBefore(study, until, cards);
    learnBefore(study, new Standing(world, student, study), until, lessons);
    await finishTasks(world, student, Date.now() - 3 * day);
    for (const past of classroom.tasks.slice(2)) {
      const work = workOn(past, student);
      if (work.finishedAt !== null) work.feedback = 'Rapi sekali!';
    }
  }
}

const studentNamed = (displayName: string, { passwordHash, settings }: Learner): Learner => {
  const username = displayName.split(' ')[0]?.toLowerCase() ?? '';
  return newLearner({
    email: `${username}@velunkora.test`,
    displayName,
    username,
    passwordHash,
    emailVerified: true,
    settings: { ...settings },
  });
};

function fill({ tasks, announcements }: Classroom, { id: authorId }: Learner): void {
  tasks.push(
    task('Kata untuk ke pasar', 'srsWordsMastered', 10, 4),
    task('Dua bacaan pendek', 'readingPassages', 2, 9),
    task('Hiragana sampai lancar', 'srsKanaMastered', 12, -2),
    task('Delapan pelajaran pertama', 'lessonsCompleted', 8, -2),
  );
  const said = (body: string, pinned: boolean, ago: number) => ({
    ...writtenNow(body),
    authorId,
    pinned,
    createdAt: isoText(Date.now() - ago * day),
  });
  announcements.push(
    said('Semua sudah selesai katakana. おめでとう!', false, 4),
    said('Minggu jam sepuluh kita bertemu di depan pasar. Bawa tiga pertanyaan.', true, 6),
  );
}

const task = (
  title: string,
  targetKind: Task['targetKind'],
  targetThreshold: number,
  days: number,
): Task => ({
  id: randomUUID(),
  title,
  instructions: null,
  targetKind,
  targetThreshold,
  targetLevel: targetKind === 'srsWordsMastered' ? 'N5' : null,
  dueAt: isoText(Date.now() + days * day),
  comments: [],
  work: {},
});
