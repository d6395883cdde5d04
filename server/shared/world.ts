import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

import type { AuthProviderId } from '../../src/core/account/auth-callback';
import type { Json } from './reply';

/** A learner as the server keeps them. Each feature has a part of its own in `parts`. */
export interface Learner {
  readonly id: string;
  email: string;
  displayName: string;
  username: string | null;
  usernameChangedAt: string | null;
  passwordHash: string | null;
  /** Tokens of an older number are refused. */
  tokenNumber: number;
  readonly createdAt: string;
  emailVerified: boolean;
  linkedAccounts: readonly { readonly provider: AuthProviderId; readonly email: string }[];
  settings: Json;
  block: {
    readonly kind: 'BANNED' | 'SUSPENDED';
    readonly expiresAt: string | null;
    readonly reason: string;
  } | null;
  readonly parts: { [name: string]: unknown };
}

export interface Mail {
  readonly to: string;
  readonly subject: string;
  readonly link: string;
}

/** What it holds has to be data alone: it is kept in the file. */
export interface PracticeSession<T = unknown> {
  readonly feature: string;
  readonly ownerId: string | null;
  readonly content: T;
  readonly beganAt: number;
  /** Later with each answer. */
  endsAt: number;
}

type Purpose = 'sign-in' | 'reset' | 'verify';

/** Good for one use, until then. */
interface Code {
  readonly learnerId: string;
  readonly endsAt: number;
}

/** To be raised when older files can no longer be used. */
const format = 1;

/** Between a change and the file (ms). */
const shortestPause = 500;

interface Stored {
  readonly format: typeof format;
  readonly secret: string;
  readonly learners: Learner[];
  mails: Mail[];
  /** Also those that have been used, until they would have ended. */
  readonly codes: { [code: string]: Code };
  /** The ids of accounts that their learners have deleted. Older files have none. */
  deleted?: string[];
  /** What belongs to no learner alone, by feature. Older files have none. */
  shared?: { [name: string]: unknown };
}

/** Everything that the server knows. Kept in a file, or only as long as the program runs. */
export class World {
  readonly state: Stored;
  /** What the tests have asked for: see test-switches.ts. */
  config: Json = {};
  status: Json = {};
  /** The ids of those who have a live connection. */
  readonly atPlay = new Set<string>();
  /** Ends the live connections of a learner who has to sign in anew, or cannot any more. */
  hangUp = (_learner: Learner): void => {};
  private waiting: ReturnType<typeof setTimeout> | null = null;
  private writingTook = 0;

  constructor(private readonly file: string | null) {
    this.state = (file === null ? null : readStored(file)) ?? {
      format,
      secret: randomBytes(32).toString('hex'),
      learners: [],
      mails: [],
      codes: {},
    };
  }

  learnerById = (id: string): Learner | undefined =>
    this.state.learners.find((learner) => learner.id === id);

  isDeleted = (id: string): boolean => this.state.deleted?.includes(id) === true;

  /** Also who has deleted their account since they were unkind. */
  mayBeReported = (id: string): boolean => this.learnerById(id) !== undefined || this.isDeleted(id);

  learnerByEmail = (email: string): Learner | undefined =>
    this.state.learners.find((learner) => learner.email === email.trim().toLowerCase());

  learnerByUsername = (username: string): Learner | undefined =>
    this.state.learners.find(
      (learner) => learner.username?.toLowerCase() === username.toLowerCase(),
    );

  /** A feature's own part of a learner, made when first asked for. */
  part<T>(learner: Learner, name: string, make: () => T): T {
    return (learner.parts[name] ??= make()) as T;
  }

  /** A feature's own part of what belongs to no learner alone, made when first asked for. */
  shared<T>(name: string, make: () => T): T {
    const all = (this.state.shared ??= {});
    return (all[name] ??= make()) as T;
  }

  /** By their ids: see practice-sessions.ts. */
  get sessions(): { [id: string]: PracticeSession } {
    return this.shared('sessions', () => ({}));
  }

  /** Only their id remains, for the devices that ask. No token or link of theirs is good any more. */
  remove(learner: Learner): void {
    const { learners, mails, codes } = this.state;
    learners.splice(learners.indexOf(learner), 1);
    (this.state.deleted ??= []).push(learner.id);
    this.state.mails = mails.filter(({ to }) => to !== learner.email);
    for (const [code, { learnerId }] of Object.entries(codes)) {
      if (learnerId === learner.id) delete codes[code];
    }
    this.endSessionsOf(learner);
    this.hangUp(learner);
  }

  endSessionsOf({ id }: Learner): void {
    for (const [session, { ownerId }] of Object.entries(this.sessions)) {
      if (ownerId === id) delete this.sessions[session];
    }
  }

  /** Makes a code that `redeem` takes once, within so many minutes. */
  issueCode(purpose: Purpose, learner: Learner, minutes: number): string {
    const { codes } = this.state;
    const now = Date.now();
    for (const [old, { endsAt }] of Object.entries(codes)) {
      if (endsAt <= now) delete codes[old];
    }
    const code = `${purpose}-${randomBytes(16).toString('hex')}`;
    codes[code] = { learnerId: learner.id, endsAt: now + minutes * 60_000 };
    return code;
  }

  redeem(purpose: Purpose, code: string): Learner | undefined {
    const found = code.startsWith(`${purpose}-`) ? this.state.codes[code] : undefined;
    if (!found) return undefined;
    delete this.state.codes[code];
    this.state.codes[`used ${code}`] = found;
    return this.ownerOf(found);
  }

  /** Whose code it was, as long as it would be good. */
  redeemed(code: string): Learner | undefined {
    const found = this.state.codes[`used ${code}`];
    return found && this.ownerOf(found);
  }

  private ownerOf({ learnerId, endsAt }: Code): Learner | undefined {
    return endsAt > Date.now() ? this.learnerById(learnerId) : undefined;
  }

  /** Written a moment later, with all that changes until then: nobody is answered meanwhile. */
  save(): void {
    if (this.file === null || this.waiting) return;
    this.waiting = setTimeout(() => this.write(), Math.max(shortestPause, 10 * this.writingTook));
  }

  /** What waits to be written, at once. */
  write(): void {
    if (this.file === null || !this.waiting) return;
    clearTimeout(this.waiting);
    this.waiting = null;
    const start = performance.now();
    try {
      replaceFile(this.file, JSON.stringify(this.state));
    } catch (error) {
      console.error(error);
      this.save(); // until the disk has room again
    }
    this.writingTook = performance.now() - start;
  }
}

/** Written beside and then moved, so that the file is whole whenever the program ends. */
function replaceFile(file: string, text: string): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(`${file}.new`, text, { mode: 0o600 });
  renameSync(`${file}.new`, file);
}

function readStored(file: string): Stored | null {
  if (!existsSync(file)) return null;
  try {
    const stored = JSON.parse(readFileSync(file, 'utf8')) as Stored;
    if (stored.format === format) return stored;
  } catch {
    // Set aside below, like one that is too old.
  }
  renameSync(file, `${file}.old`);
  console.warn(`${file} cannot be used any more and is now ${file}.old. All learners begin anew.`);
  return null;
}
