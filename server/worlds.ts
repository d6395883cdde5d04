import { Standing } from './course/standing';
import { learnBefore } from './seeds/past-lessons';
import { tellBefore } from './seeds/past-notices';
import { studyBefore } from './seeds/past-study';
import { settlePeople } from './seeds/people';
import { seed, seededLearners } from './shared/learners';
import { TestSwitches } from './shared/switches';
import { learnerOfToken } from './shared/tokens';
import { World } from './shared/world';
import { Study } from './study/study';

export interface NamedWorld {
  readonly name: string;
  readonly world: World;
  readonly switches: TestSwitches;
}

/**
 * Requests with an `x-world` header get a world of their own, so that tests do not meet each other. The
 * one without a name is kept in the file.
 */
export class Worlds {
  private readonly known = new Map<string, NamedWorld>();

  constructor(private readonly file: string | null = null) {}

  named(name: string): NamedWorld {
    const known = this.known.get(name);
    if (known) return known;
    const world = new World(name === '' ? this.file : null);
    if (world.state.learners.length === 0) settle(world);
    const made = { name, world, switches: new TestSwitches() };
    this.known.set(name, made);
    return made;
  }

  /** Before the program ends. */
  write(): void {
    for (const { world } of this.known.values()) world.write();
  }

  /** For a connection without headers: each world signs with a key of its own. */
  ofToken(token: string): NamedWorld | undefined {
    return Array.from(this.known.values()).find(({ world }) => learnerOfToken(world, token));
  }
}

/** Fills an empty world: one of its learners has studied for some weeks, and knows people. */
function settle(world: World): void {
  world.state.learners.push(...seededLearners());
  const learner = world.learnerByEmail(seed.email);
  if (!learner) return;
  const now = Date.now();
  const study = new Study(world, learner);
  studyBefore(study, now);
  learnBefore(study, new Standing(world, learner, study), now);
  tellBefore(world, learner, now);
  settlePeople(world, learner, now);
}
