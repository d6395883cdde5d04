import { to } from '../../../src/core/places';
import type { Time } from '../../../src/core/records/time';
import { both } from '../../../src/core/text/language';
import { FriendRequestPolicy } from '../../../src/features/settings/sections/privacy-choices';
import type { FriendRequest } from '../../../src/features/social/person';
import type { SendReply } from '../../../src/features/social/social-repository';
import {
  areApart,
  areFriends,
  askedBy,
  askFriendship,
  befriend,
  endRequests,
  haveCommonFriend,
  isExpired,
  requestBetween,
  requestsOf,
} from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { notify, takeBack } from '../../shared/notices';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { whenDone } from '../../shared/when-done';
import type { Learner, World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import { personOf } from './people-search';

/** Who has asked to be known. */
export function friendRequests(routes: Routes): void {
  routes.get(
    '/api/friends/requests',
    signedIn((context, learner) => {
      const received = requestsTo(context.get('world'), learner).map(
        ({ id, expiresAt, sender }): Told<FriendRequest, 'sender'> => ({
          id,
          expiresAt,
          sender: personOf(sender),
        }),
      );
      return ok<readonly FriendRequest[]>(context, received);
    }),
  );
  routes.get(
    '/api/friends/requests/sent',
    signedIn((context, learner) => {
      const world = context.get('world');
      const sent = requestsOf(world, learner).flatMap(
        ({ id, expiresAt, receiverId }): readonly Told<FriendRequest, 'receiver'>[] => {
          const receiver = world.learnerById(receiverId);
          return receiver ? [{ id, expiresAt, receiver: personOf(receiver) }] : [];
        },
      );
      return ok<readonly FriendRequest[]>(context, sent);
    }),
  );
  routes.post(
    '/api/friends/request',
    signedIn(async (context, learner) => {
      const { receiverId } = await bodyOf(context);
      return request(context, learner, textOf(receiverId));
    }),
  );
  const answer = (isAccepted: boolean) =>
    settled((world, learner, id, at) => {
      const found = requestsTo(world, learner).find((one) => one.id === id);
      if (!found) return false;
      endRequests(world, learner, found.sender);
      if (isExpired(found, at)) return false;
      if (isAccepted) acceptedBy(world, learner, found.sender);
      return true;
    });
  routes.post('/api/friends/request/:id/accept', answer(true));
  routes.post('/api/friends/request/:id/reject', answer(false));
  routes.delete(
    '/api/friends/request/:id',
    settled((world, learner, id) => {
      const sent = requestsOf(world, learner);
      const place = sent.findIndex((one) => one.id === id);
      const [withdrawn] = place < 0 ? [] : sent.splice(place, 1);
      const receiver = withdrawn && world.learnerById(withdrawn.receiverId);
      if (receiver) takeBack(world, receiver, askedBy(learner), { about: learner.id });
      return withdrawn !== undefined && !isExpired(withdrawn);
    }),
  );
}

/** `settle` gives whether the request was still there when the learner decided. */
const settled = (settle: (world: World, learner: Learner, id: number, at: Time) => boolean) =>
  signedIn(async (context, learner) => {
    const [world, body] = [context.get('world'), await bodyOf(context)];
    const id = Number(context.req.param('id'));
    const at = whenDone(body.occurredAt);
    const isThere = doOnce(world, learner, body, () => settle(world, learner, id, at));
    return isThere ? ok(context) : refuse(context, 410, 'REQUEST_GONE');
  });

function request(context: RouteContext, learner: Learner, receiverId: string): Response {
  const world = context.get('world');
  const receiver = world.learnerById(receiverId);
  // Whoever is blocked learns no more than from somebody who wants no requests.
  if (!receiver || receiver === learner || receiver.block || areApart(world, learner, receiver)) {
    return refuse(context, 403, 'FORBIDDEN');
  }
  if (areFriends(world, learner, receiver)) return refuse(context, 409, 'ALREADY_FRIENDS');
  if (requestBetween(world, learner, receiver)) return refuse(context, 409, 'REQUEST_PENDING');
  if (requestBetween(world, receiver, learner)) {
    acceptedBy(world, learner, receiver);
    return ok<SendReply>(context, { autoAccepted: true });
  }
  if (!mayAsk(world, learner, receiver)) return refuse(context, 403, 'FORBIDDEN');
  askFriendship(world, learner, receiver);
  notify(world, receiver, {
    kind: 'social',
    title: askedBy(learner),
    link: to('/friends'),
    about: learner.id,
  });
  return ok<SendReply>(context, { autoAccepted: false });
}

function acceptedBy(world: World, learner: Learner, sender: Learner): void {
  befriend(world, learner, sender);
  const name = learner.displayName;
  notify(world, sender, {
    kind: 'social',
    title: both(`You and ${name} are friends now`, `Sekarang kamu dan ${name} berteman`),
    link: to('/friends'),
    about: learner.id,
  });
}

function mayAsk(world: World, sender: Learner, receiver: Learner): boolean {
  const policy = FriendRequestPolicy.fromWire(receiver.settings.friendRequestPolicy) ?? 'everyone';
  if (policy === 'friendsOfFriends') return haveCommonFriend(world, sender, receiver);
  return policy === 'everyone';
}

/** The newest first. Also expired ones, until they are put away. */
const requestsTo = (world: World, receiver: Learner) =>
  world.state.learners
    .flatMap((sender) =>
      requestsOf(world, sender)
        .filter(({ receiverId }) => receiverId === receiver.id)
        .map((one) => ({ ...one, sender })),
    )
    .toSorted((a, b) => Date.parse(b.expiresAt) - Date.parse(a.expiresAt));
