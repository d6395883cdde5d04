/*
 * Describes as pure data how one character acts out each state: faces by name, layers by their
 * distance from rest, and effects. `resolvePose` looks for the state first, then for its family,
 * and never mixes the two. A state pose therefore has to repeat whatever it wants to keep:
 * `winMasteryUp` copies the layers and sparkles of `win` just to change the face, while
 * `winCorrect` has no entry and gets `win` itself. Fidgets are lists of timed steps; each names
 * only what it moves, as `mergePose` can lay a brief pose over a lasting one.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Face names must match drawn variants, or the neutral one appears instead. `vsDemotion` sets two
 * things that belong together: the 'grumpy' hands draw both arms folded, so `limbR` gets opacity
 * 0, or a third arm would show. Where a loop drives a channel that its pose also sets, the first
 * keyframe repeats that value, as with `rotate: 4` on the head in `sysError` and `y: -4` on the
 * root in `memeHype`; change both together. Negative `y` lifts a layer. Arms raised alike take
 * opposite angles, such as 36 and -36 in `greet`.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: { faces: { beak: 'smile' } },
    greet: {
      faces: { brows: 'raised', eyes: 'closedHappy', beak: 'grinWide' },
      layers: {
        bodyBack: { rotate: -10 },
        limbL: { rotate: 36 },
        limbR: { rotate: -36 },
        head: { rotate: -4 },
      },
    },
    teach: {
      faces: { brows: 'raised', eyes: 'sideGlance', beak: 'grin' },
      layers: { head: { rotate: 5 }, limbR: { x: -5, y: -8, rotate: -52 } },
    },
    win: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -3, spring: 'pop' },
        bodyBack: { rotate: -9 },
        limbL: { rotate: 24 },
        limbR: { rotate: -24 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst' }],
    },
    lose: {
      faces: { brows: 'sad', eyes: 'sideGlance', beak: 'flat' },
      layers: {
        limbL: { y: -3, rotate: 30 },
        limbR: { y: -3, rotate: -30 },
        head: { rotate: 4 },
        bodyBack: { rotate: 7 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    effort: {
      faces: { brows: 'knit', eyes: 'up', beak: 'o' },
      layers: { head: { rotate: -5 }, limbR: { x: -5, y: -7, rotate: -48 } },
    },
    sys: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'smile' },
      layers: { bodyBack: { rotate: -12 }, limbR: { rotate: -26 } },
    },
    econ: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide', prop: 'coin' },
      layers: {
        root: { y: -2, spring: 'pop' },
        bodyBack: { rotate: -8 },
        limbL: { rotate: 20 },
        limbR: { y: -3, rotate: -30 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { brows: 'knit', eyes: 'narrow', beak: 'grin' },
      layers: { root: { scaleX: 1.02, scaleY: 0.97 }, body: { rotate: 2 }, head: { rotate: -3 } },
    },
    meme: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'flat' },
      layers: { head: { rotate: -3 } },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', beak: 'smile', brows: 'neutral' },
      layers: {
        bodyBack: { rotate: 11 },
        head: { y: 2, rotate: 4 },
        limbL: { rotate: -6 },
        limbR: { rotate: 6 },
      },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    ambientPeek: {
      faces: { eyes: 'sideGlance', beak: 'o', brows: 'raised' },
      layers: { root: { x: -3 }, head: { x: -2, rotate: -9 }, bodyBack: { rotate: -12 } },
    },
    greetWelcomeFirstTime: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        bodyBack: { rotate: -18 },
        limbL: { rotate: 42 },
        limbR: { rotate: -42 },
        cheeks: { scale: 1.15 },
      },
      fx: [
        { kind: 'confetti', count: 6, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
      entrance: { squash: 0.92, ms: 110 },
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        bodyBack: { rotate: -10 },
        limbL: { rotate: 36 },
        limbR: { rotate: -36 },
        head: { rotate: -4 },
      },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        bodyBack: { rotate: -10 },
        limbL: { rotate: 36 },
        limbR: { rotate: -36 },
        head: { rotate: -4 },
      },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: {
        root: { y: -3, spring: 'pop' },
        bodyBack: { rotate: -9 },
        limbL: { rotate: 24 },
        limbR: { rotate: -24 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst' }],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: {
        root: { y: -3, spring: 'pop' },
        bodyBack: { rotate: -9 },
        limbL: { rotate: 24 },
        limbR: { rotate: -24 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        limbL: { y: -3, rotate: 30 },
        limbR: { y: -3, rotate: -30 },
        head: { rotate: 4 },
        bodyBack: { rotate: 7 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        limbL: { y: -3, rotate: 30 },
        limbR: { y: -3, rotate: -30 },
        head: { rotate: 4 },
        bodyBack: { rotate: 7 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -5 }, limbR: { x: -5, y: -7, rotate: -48 } },
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { bodyBack: { rotate: -12 }, limbR: { rotate: -26 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { bodyBack: { rotate: -12 }, limbR: { rotate: -26 } },
    },
    econLevelUp: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -6, scale: 1.04, spring: 'pop' },
        bodyBack: { rotate: -24, spring: 'trail' },
        limbL: { rotate: 48 },
        limbR: { rotate: -48 },
        cheeks: { scale: 1.15 },
      },
      fx: [
        { kind: 'confetti', count: 12, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      entrance: { squash: 0.9, ms: 120 },
    },
    econReward: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin', prop: 'coin' },
      layers: { limbR: { y: -4, rotate: -40 }, head: { rotate: -4 }, bodyBack: { rotate: -6 } },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst', tint: 'companion' }],
      idleLoop: {
        layer: 'propAnchor',
        keyframes: [{ y: 0 }, { y: -2.4, rotate: 10 }],
        periodMs: 700,
      },
    },
    econStreakMilestone: {
      faces: { brows: 'raised', eyes: 'closedHappy', beak: 'grinWide' },
      layers: {
        limbL: { x: 4, rotate: 30 },
        limbR: { x: -4, rotate: -30 },
        head: { rotate: -3 },
        bodyBack: { rotate: -9 },
      },
      fx: [{ kind: 'noteMusic', count: 3, mode: 'loop' }],
      idleLoop: { layer: 'body', keyframes: [{ scale: 1.015 }, { scale: 0.985 }], periodMs: 340 },
    },
    econUnlock: {
      faces: { brows: 'asym', eyes: 'sparkle', beak: 'grin', prop: 'leaf' },
      layers: {
        limbR: { y: -4, rotate: -58, spring: 'limb' },
        head: { rotate: -4 },
        bodyBack: { rotate: -12 },
      },
      fx: [
        { kind: 'dust', count: 5, mode: 'burst', origin: [50, 70] },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        limbL: { x: 5, y: -6, rotate: 14 },
        limbR: { x: -5, y: -6, rotate: -14 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    winPerfect: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -6, scale: 1.04, spring: 'pop' },
        bodyBack: { rotate: -24, spring: 'trail' },
        limbL: { rotate: 50 },
        limbR: { rotate: -50 },
      },
      fx: [
        { kind: 'confetti', count: 10, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      entrance: { squash: 0.9, ms: 110 },
    },
    winStreak: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        bodyBack: { rotate: -12 },
        limbL: { rotate: 32 },
        limbR: { rotate: -32 },
      },
      fx: [
        { kind: 'confetti', count: 7, mode: 'burst' },
        { kind: 'noteMusic', count: 2, mode: 'burst' },
      ],
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        root: { rotate: -5, scaleY: 0.96 },
        head: { y: 1, rotate: -6 },
        bodyBack: { rotate: 22 },
        limbL: { y: -4, rotate: 40 },
        limbR: { y: 2, rotate: -12 },
      },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        limbL: { y: -3, rotate: 34 },
        limbR: { y: -3, rotate: -34 },
        head: { rotate: 3 },
        bodyBack: { rotate: 9 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: { head: { rotate: -3 }, limbR: { x: -5, y: -8, rotate: -44 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    sysError: {
      faces: { brows: 'raised', eyes: 'dizzy', beak: 'o' },
      layers: { head: { rotate: 4 }, bodyBack: { rotate: 24 } },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
      idleLoop: { layer: 'head', keyframes: [{ rotate: 4 }, { rotate: -3 }], periodMs: 900 },
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: { root: { scaleX: 1.02, scaleY: 0.97 }, body: { rotate: 2 }, head: { rotate: -3 } },
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: { root: { scaleX: 1.02, scaleY: 0.97 }, body: { rotate: 2 }, head: { rotate: -3 } },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { root: { scaleX: 1.02, scaleY: 0.97 }, body: { rotate: 2 }, head: { rotate: -3 } },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: { root: { scaleX: 1.02, scaleY: 0.97 }, body: { rotate: 2 }, head: { rotate: -3 } },
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.97 },
        body: { rotate: 2 },
        head: { rotate: -3 },
        limbR: { opacity: 0 },
      },
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: {
        body: { scaleY: 1.04 },
        head: { y: -1, rotate: -6 },
        bodyBack: { rotate: -13 },
        limbL: { x: 3, rotate: 10 },
        limbR: { x: -3, rotate: -10 },
      },
    },
    memeHype: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        bodyBack: { rotate: -15 },
        limbL: { rotate: 48 },
        limbR: { rotate: -48 },
      },
      fx: [
        { kind: 'speedLines', count: 5, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
      idleLoop: { layer: 'root', keyframes: [{ y: -4 }, { y: -2.5 }], periodMs: 260 },
    },
    memeCope: {
      faces: { brows: 'sad', eyes: 'closedHappy', beak: 'smile' },
      layers: {
        limbL: { y: -2, rotate: 26 },
        limbR: { y: -2, rotate: -26 },
        head: { rotate: 3 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    memeDeadpan: { faces: { brows: 'flat', eyes: 'dead', beak: 'flat' } },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        limbL: { y: -3, rotate: 50 },
        limbR: { y: -3, rotate: -50 },
      },
      fx: [
        { kind: 'sweat', count: 2, mode: 'burst' },
        { kind: 'speedLines', count: 4, mode: 'burst' },
      ],
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -14 }, { rotate: 14 }], periodMs: 150 },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool', prop: 'coin' },
      layers: { head: { rotate: -7 }, body: { rotate: -1 }, limbR: { x: -3, y: -2, rotate: -24 } },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: {
        root: { scaleY: 0.95 },
        body: { scaleY: 0.96 },
        head: { y: 3, rotate: 6 },
        bodyBack: { rotate: 15 },
        limbL: { y: 3, rotate: -8 },
        limbR: { y: 3, rotate: 8 },
      },
      fx: [{ kind: 'steam', count: 1, mode: 'burst' }],
    },
    memeChefsKiss: {
      faces: { brows: 'raised', eyes: 'closedContent', beak: 'o', prop: 'coin' },
      layers: {
        head: { rotate: -5 },
        limbR: { x: -6, y: -6, rotate: -46, spring: 'limb' },
        bodyBack: { rotate: -9 },
      },
      fx: [{ kind: 'hearts', count: 2, mode: 'burst' }],
    },
    memeSkillIssue: {
      faces: { brows: 'raised', eyes: 'closedHappy', beak: 'grinWide' },
      layers: {
        head: { y: -1, rotate: -6 },
        limbR: { y: -3, rotate: -34 },
        cheeks: { scale: 1.1 },
      },
    },
    memeUnbothered: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'smile' },
      layers: {
        root: { rotate: -3 },
        head: { y: -1, rotate: -7 },
        bodyBack: { rotate: -5 },
        limbL: { y: -5, rotate: 48 },
        limbR: { y: -5, rotate: -48 },
      },
    },
  },
  fidgets: [
    {
      name: 'bellyPat',
      steps: [
        {
          ms: 460,
          pose: {
            faces: { eyes: 'closedContent', beak: 'smile' },
            layers: { limbR: { x: -4, y: 4, rotate: -20 } },
          },
        },
      ],
    },
    {
      name: 'earScratch',
      steps: [
        {
          ms: 380,
          pose: { layers: { limbR: { x: -4, y: -10, rotate: -50 }, bodyBack: { rotate: 14 } } },
        },
      ],
    },
    {
      name: 'tailWag',
      steps: [
        { ms: 240, pose: { layers: { bodyBack: { rotate: 8 } } } },
        { ms: 220, pose: { layers: { bodyBack: { rotate: -6 } } } },
        { ms: 220, pose: { layers: { bodyBack: { rotate: 6 } } } },
      ],
    },
    {
      name: 'lookAround',
      steps: [
        { ms: 480, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: -8 } } } },
        { ms: 520, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: 7 } } } },
      ],
    },
  ],
};
