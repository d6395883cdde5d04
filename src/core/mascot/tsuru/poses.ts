/*
 * Holds the crane's expressions as plain data, which rig.ts puts into the rig beside the shapes
 * and pivots they act on. A pose names face variants to show and gives offsets for layers, with
 * optional effects, an idle loop, an entrance or a hold time. Poses come at two levels: one for
 * each mascot family, and finer ones for single states such as winStreak. A state without an
 * entry, such as teachExplain, has nothing here but the pose of its family. Fidgets are short
 * timed sequences of small poses that name just the parts they move.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Arms mirror each other, so a paired move gives limbL and limbR opposite signs: 12 and -12 in
 * greet, turned round to -6 and 6 in loseStreakBroken. Many states repeat their family's numbers:
 * each vs state here has the head at x 1, rotate -2 and the body at rotate 1, so a change to the
 * vs lean must be made in them too. In vsDemotion the grumpy hands draw both arms, and limbR needs
 * opacity 0 or a third arm shows. The keyframes of effortSearching repeat y -4, which keeps the
 * head raised while it swings from -6 to 6.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {},
    greet: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'smile' },
      layers: {
        root: { rotate: 3 },
        head: { y: 3, rotate: 8 },
        limbL: { rotate: 12 },
        limbR: { rotate: -12 },
      },
    },
    teach: {
      faces: { eyes: 'neutral', brows: 'neutral', beak: 'open' },
      layers: { head: { rotate: -3 }, limbR: { rotate: -24 } },
    },
    win: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'smile' },
      layers: { limbL: { rotate: 18 }, limbR: { rotate: -18 }, head: { y: -1, rotate: -3 } },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    lose: {
      faces: { eyes: 'lowLids', brows: 'sad', beak: 'flat' },
      layers: { head: { y: 2, rotate: 4 } },
    },
    effort: {
      faces: { eyes: 'neutral', brows: 'neutral', beak: 'flat' },
      layers: { head: { rotate: -3 } },
    },
    sys: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'neutral' },
      layers: { head: { rotate: -2 } },
    },
    econ: {
      faces: { eyes: 'closedContent', brows: 'raised', beak: 'smile' },
      layers: { head: { rotate: -3 }, limbL: { rotate: 10 }, limbR: { rotate: -10 } },
      fx: [{ kind: 'sparkle', count: 2, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { eyes: 'narrow', brows: 'neutral', beak: 'flat' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 } },
    },
    meme: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'flat' },
      layers: { head: { rotate: -2 } },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'neutral' },
      layers: { head: { x: -2, y: 4, rotate: 13 }, limbL: { y: -2, rotate: 18 } },
      fx: [{ kind: 'zzz', count: 2, mode: 'loop' }],
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        limbL: { y: -3, rotate: 38, spring: 'limb' },
        limbR: { y: -3, rotate: -38, spring: 'limb' },
        head: { y: -2, rotate: -4 },
      },
      fx: [{ kind: 'sparkle', count: 2, mode: 'burst' }],
    },
    greetWelcomeFirstTime: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'smile' },
      layers: {
        root: { y: -3, spring: 'calm' },
        limbL: { y: -4, rotate: 46, spring: 'limb' },
        limbR: { y: -4, rotate: -46, spring: 'limb' },
        head: { y: -2, rotate: -4 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
      entrance: { squash: 0.96, ms: 90 },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        root: { rotate: 4 },
        head: { y: 5, rotate: 12 },
        limbL: { rotate: 8 },
        limbR: { rotate: -8 },
      },
      holdMs: 3200,
    },
    greetWelcomeBack: {
      faces: { eyes: 'closedContent', brows: 'raised', beak: 'smile' },
      layers: {
        root: { rotate: 2 },
        head: { y: 2, rotate: 6 },
        limbL: { rotate: 14 },
        limbR: { rotate: -14 },
      },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: { limbL: { rotate: 18 }, limbR: { rotate: -18 }, head: { y: -1, rotate: -3 } },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: { limbL: { rotate: 18 }, limbR: { rotate: -18 }, head: { y: -1, rotate: -3 } },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: { head: { y: 2, rotate: 4 } },
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: { head: { y: 2, rotate: 4 } },
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: { head: { y: 2, rotate: 4 } },
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -7 } },
    },
    effortLoading: {
      faces: { eyes: 'lowLids', beak: 'neutral' },
      idleLoop: { layer: 'root', keyframes: [{ rotate: -0.8 }, { rotate: 0.8 }], periodMs: 3400 },
    },
    effortListening: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'neutral' },
      layers: { head: { x: 1, rotate: -9 } },
    },
    effortWriting: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: { head: { y: 2, rotate: 7 } },
    },
    effortSearching: {
      faces: { eyes: 'sideGlance', brows: 'raised', beak: 'neutral' },
      layers: { head: { y: -4 } },
      idleLoop: {
        layer: 'head',
        keyframes: [
          { y: -4, rotate: -6 },
          { y: -4, rotate: 6 },
        ],
        periodMs: 2600,
      },
    },
    winPerfect: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'smile' },
      layers: {
        limbL: { y: -5, rotate: 52, spring: 'limb' },
        limbR: { y: -5, rotate: -52, spring: 'limb' },
        head: { y: -2, rotate: -4 },
        cheeks: { scale: 1.1 },
      },
      fx: [
        { kind: 'sparkle', count: 6, mode: 'burst' },
        { kind: 'confetti', count: 4, mode: 'burst' },
      ],
    },
    winStreak: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'smile' },
      layers: {
        limbL: { y: -3, rotate: 30 },
        limbR: { y: -3, rotate: -30 },
        head: { y: -1, rotate: -3 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst' }],
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        head: { y: 3, rotate: 6 },
        limbL: { y: 3, rotate: -6 },
        limbR: { y: 3, rotate: 6 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst', tint: 'info', origin: [42, 34] }],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { head: { y: 1, rotate: 3 } },
    },
    sysError: {
      faces: { eyes: 'dizzy', brows: 'raised', beak: 'o' },
      layers: { head: { rotate: 3 } },
      fx: [{ kind: 'starsDaze', count: 2, mode: 'loop' }],
    },
    sysMaintenance: {
      faces: { eyes: 'lowLids', brows: 'neutral', beak: 'flat' },
      layers: { head: { rotate: 3 } },
      fx: [{ kind: 'steam', count: 1, mode: 'loop' }],
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { head: { rotate: -2 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -2 } },
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: { head: { rotate: -3 }, limbL: { rotate: 10 }, limbR: { rotate: -10 } },
      fx: [{ kind: 'sparkle', count: 2, mode: 'burst', tint: 'companion' }],
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 } },
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 } },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 } },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 } },
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: { head: { x: 1, rotate: -2 }, body: { rotate: 1 }, limbR: { opacity: 0 } },
    },
    memeDeadpan: { faces: { eyes: 'dead', brows: 'flat', beak: 'flat' } },
    memeUnbothered: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'smile' },
      layers: { root: { rotate: -2 }, head: { y: -1, rotate: -5 } },
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { head: { rotate: -2 } },
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { head: { rotate: -2 } },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool' },
      layers: { head: { rotate: -2 } },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: { head: { rotate: -2 } },
    },
  },
  fidgets: [
    {
      name: 'preenWing',
      steps: [
        {
          ms: 640,
          pose: {
            faces: { eyes: 'closedContent' },
            layers: { head: { x: -3, y: 3, rotate: 14 }, limbL: { y: -2, rotate: 16 } },
          },
        },
      ],
    },
    {
      name: 'neckStretch',
      steps: [{ ms: 520, pose: { faces: { eyes: 'closedContent' }, layers: { head: { y: -4 } } } }],
    },
    {
      name: 'slowSurvey',
      steps: [
        { ms: 700, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: -6 } } } },
        { ms: 640, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: 5 } } } },
      ],
    },
    {
      name: 'wingFluff',
      steps: [
        { ms: 260, pose: { layers: { limbL: { rotate: 6 }, limbR: { rotate: -6 } } } },
        { ms: 200, pose: { layers: { limbL: { rotate: -2 }, limbR: { rotate: 2 } } } },
      ],
    },
  ],
};
