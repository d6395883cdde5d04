import { classPlace } from '../../../src/features/juku/data/class-place';
import { closePage } from '../../shared/notices';
import type { Learner, World } from '../../shared/world';
import { allClasses, askingFor, membersOf, roleIn, type Classroom } from './classroom';
import { endNewsOfTask, takeBackClosed, takeBackRequest, tellClosed, tellRefused } from './news';

// How a class, or a place in it, ends

/** Also of a request. Their work stays, for the case that they return. */
export function release(world: World, classroom: Classroom, learner: Learner): void {
  const isOther = (id: string) => id !== learner.id;
  takeBackRequest(world, classroom, learner);
  classroom.requests = classroom.requests.filter(isOther);
  classroom.members = classroom.members.filter(({ userId }) => isOther(userId));
  closePage(world, learner, classPlace(classroom.id));
}

/** Its members may still look at it. */
export function closeClass(world: World, classroom: Classroom): void {
  if (classroom.status === 'archived') return;
  classroom.status = 'archived';
  const asking = askingFor(world, classroom);
  const members = membersOf(world, classroom).map(({ person }) => person);
  for (const person of asking) release(world, classroom, person);
  for (const task of classroom.tasks) {
    for (const person of members) endNewsOfTask(world, classroom, task, person);
  }
  tellClosed(world, classroom, [...members, ...asking]);
}

export function reopenClass(world: World, classroom: Classroom): void {
  classroom.status = 'active';
  takeBackClosed(world, classroom);
}

/** After a block between a Sensei and somebody who asks to join. Who was blocked reads what all refused do. */
export function endClassRequests(world: World, learner: Learner, blocked: Learner): void {
  for (const classroom of allClasses(world)) {
    for (const [owner, asking] of [
      [learner, blocked],
      [blocked, learner],
    ] as const) {
      const isAsked = roleIn(classroom, owner) === 'owner';
      if (!isAsked || !classroom.requests.includes(asking.id)) continue;
      release(world, classroom, asking);
      if (asking === blocked) tellRefused(world, classroom, asking);
    }
  }
}

/** Before an account is gone, and with it the classes that it has opened. */
export function quitClasses(world: World, learner: Learner): void {
  for (const classroom of allClasses(world)) {
    if (roleIn(classroom, learner) === 'owner') {
      closeClass(world, classroom);
      for (const { person } of membersOf(world, classroom)) release(world, classroom, person);
    } else release(world, classroom, learner);
  }
}
