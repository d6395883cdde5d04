import { createHmac, timingSafeEqual } from 'node:crypto';

import type { Json } from './reply';
import type { RouteContext } from './routes';
import type { Learner, World } from './world';

const days = 30;

/** A signed token that names its learner and says when it ends. */
export function issueToken(world: World, learner: Learner): string {
  const iat = Math.floor(Date.now() / 1000);
  const claims = { sub: learner.id, number: learner.tokenNumber, iat, exp: iat + days * 86_400 };
  const content = `${encoded({ alg: 'HS256', typ: 'JWT' })}.${encoded(claims)}`;
  return `${content}.${signature(world, content)}`;
}

/** Who asks; nobody when the token is missing, forged, at its end or revoked. */
export const learnerOf = (context: RouteContext): Learner | undefined =>
  learnerOfToken(context.get('world'), tokenIn(context));

const tokenIn = (context: RouteContext): string =>
  context.req.header('authorization')?.replace(/^Bearer /, '') ?? '';

export function learnerOfToken(world: World, token: string): Learner | undefined {
  const claims = claimsOf(world, token);
  if (!claims) return undefined;
  const learner = world.learnerById(String(claims.sub));
  const isValid = Number(claims.exp) > Date.now() / 1000 && claims.number === learner?.tokenNumber;
  return isValid ? learner : undefined;
}

/**
 * The token was ours, however old it is, and its learner has deleted the account. One that is only missing,
 * as after a return to an older file, may come back: devices then keep what they have of it.
 */
export function isOfDeletedAccount(context: RouteContext): boolean {
  const world = context.get('world');
  const claims = claimsOf(world, tokenIn(context));
  return claims !== null && world.isDeleted(String(claims.sub));
}

/** What a token says, unless it is forged. */
function claimsOf(world: World, token: string): Json | null {
  const [head = '', body = '', signed = ''] = token.split('.');
  const [given, right] = [Buffer.from(signed), Buffer.from(signature(world, `${head}.${body}`))];
  if (given.length !== right.length || !timingSafeEqual(given, right)) return null;
  return JSON.parse(Buffer.from(body, 'base64url').toString()) as Json;
}

const encoded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
const signature = (world: World, content: string) =>
  createHmac('sha256', world.state.secret).update(content).digest('base64url');
