/*
 * Holds the body language of one mascot as plain data: a pose for each family of states, poses for
 * single states, and short fidgets made of timed steps. A pose names a face variant for each slot
 * it sets, and shifts, turns or scales layers of the paint tree. It may add particles, an entrance
 * and a loop that swings one layer between keyframes. Turns are in degrees, and a negative y
 * lifts. As layers are nested, moving `root` or `head` carries all that hangs in it, so small
 * numbers there show more than on an ear or a paw.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Many state poses repeat the layers of their family in full, such as `loseFail` those of `lose`,
 * so a change to one has to be made in the others too. In `vsDemotion` two settings belong
 * together: the `grumpy` hands draw both folded arms, and `limbR` is hidden so that no third arm
 * shows. Where a loop swings a raised arm, both keyframes repeat its y, as in `greet` with -2, so
 * that only the turn changes. A lifted `root` also shrinks the shadow: -4 in `winPerfect` leaves
 * 0.86 of its size.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {
      idleLoop: {
        layer: 'limbL',
        keyframes: [{ rotate: -6 }, { rotate: 7 }],
        periodMs: 2600,
        phaseSpreadMs: 900,
      },
    },
    greet: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'smile' },
      layers: { head: { rotate: -4 }, faceBack: { scaleY: 1.06 }, limbL: { y: -2, rotate: 10 } },
      idleLoop: {
        layer: 'limbL',
        keyframes: [
          { y: -2, rotate: -10 },
          { y: -2, rotate: 14 },
        ],
        periodMs: 900,
      },
    },
    teach: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'flat' },
      layers: { head: { rotate: -3 }, limbR: { rotate: -24 } },
    },
    win: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'smile' },
      layers: {
        limbL: { y: -3, rotate: 8, spring: 'limb' },
        head: { rotate: -4 },
        faceBack: { scaleY: 1.08 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    lose: {
      faces: { eyes: 'sideGlance', brows: 'flat', beak: 'flat' },
      layers: {
        faceBack: { y: 1, rotate: 4, scaleY: 0.86 },
        head: { rotate: 3 },
        bodyBack: { rotate: -8 },
      },
    },
    effort: {
      faces: { eyes: 'narrow', brows: 'neutral', beak: 'flat' },
      layers: { root: { scaleY: 0.98 }, head: { y: 1, rotate: -2 }, body: { rotate: 1 } },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -5 }, { rotate: 5 }], periodMs: 700 },
    },
    sys: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'o' },
      layers: { head: { rotate: -7 }, faceBack: { scaleY: 1.06 } },
    },
    econ: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin' },
      layers: {
        faceBack: { scaleY: 1.14 },
        head: { rotate: -3 },
        limbL: { y: -3, rotate: 14 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    meme: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'flat' },
      layers: { head: { rotate: -3 } },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'smile' },
      layers: {
        head: { y: 4, rotate: 11 },
        faceBack: { rotate: 6, scaleY: 0.92 },
        bodyBack: { rotate: -14, scaleX: 1.08 },
        limbL: { y: 3, rotate: -10 },
        limbR: { y: 2, rotate: 6 },
      },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    ambientPeek: {
      faces: { eyes: 'sideGlance', brows: 'raised', beak: 'flat' },
      layers: { root: { x: -3 }, head: { x: -2, rotate: -8 }, faceBack: { rotate: -5 } },
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: { head: { rotate: -4 }, faceBack: { scaleY: 1.06 }, limbL: { y: -2, rotate: 10 } },
      idleLoop: {
        layer: 'limbL',
        keyframes: [
          { y: -2, rotate: -10 },
          { y: -2, rotate: 14 },
        ],
        periodMs: 900,
      },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { head: { rotate: -4 }, faceBack: { scaleY: 1.06 }, limbL: { y: -2, rotate: 10 } },
      idleLoop: {
        layer: 'limbL',
        keyframes: [
          { y: -2, rotate: -10 },
          { y: -2, rotate: 14 },
        ],
        periodMs: 900,
      },
    },
    winCorrectFast: {
      faces: { eyes: 'narrow', brows: 'asym', beak: 'smirk' },
      layers: {
        limbL: { y: -4, rotate: 10, spring: 'limb' },
        head: { rotate: -5 },
        faceBack: { scaleY: 1.1 },
      },
      fx: [
        { kind: 'speedLines', count: 3, mode: 'burst' },
        { kind: 'sparkle', count: 3, mode: 'burst' },
      ],
    },
    winPerfect: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        limbL: { y: -5, rotate: 10 },
        limbR: { rotate: -20 },
        faceBack: { scaleY: 1.14 },
        cheeks: { scale: 1.14 },
      },
      fx: [
        { kind: 'confetti', count: 8, mode: 'burst' },
        { kind: 'sparkle', count: 6, mode: 'burst' },
      ],
      entrance: { squash: 0.92, ms: 110 },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -3 }, { rotate: 3 }], periodMs: 300 },
    },
    winStreak: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin' },
      layers: {
        root: { y: -3, spring: 'pop' },
        limbL: { y: -4, rotate: 10 },
        faceBack: { scaleY: 1.12 },
      },
      fx: [
        { kind: 'sparkle', count: 5, mode: 'burst' },
        { kind: 'confetti', count: 5, mode: 'burst' },
      ],
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: { head: { y: 1, rotate: 3 }, limbL: { y: -1, rotate: 6 }, cheeks: { scale: 1.12 } },
      fx: [{ kind: 'noteMusic', count: 2, mode: 'loop' }],
      idleLoop: { layer: 'body', keyframes: [{ scale: 1.008 }, { scale: 0.995 }], periodMs: 420 },
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: {
        root: { y: -3, spring: 'pop' },
        faceBack: { scaleY: 1.16 },
        limbL: { y: -4, rotate: 10 },
      },
      fx: [
        { kind: 'hearts', count: 4, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
    },
    winComeback: {
      faces: { eyes: 'sparkle', brows: 'knit', beak: 'grin' },
      layers: {
        root: { y: -3, spring: 'pop' },
        limbL: { y: -5, rotate: 12, spring: 'limb' },
        faceBack: { scaleY: 1.1 },
      },
      fx: [{ kind: 'speedLines', count: 4, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        faceBack: { y: 1, rotate: 4, scaleY: 0.86 },
        head: { rotate: 3 },
        bodyBack: { rotate: -8 },
      },
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        faceBack: { y: 1, rotate: 4, scaleY: 0.86 },
        head: { rotate: 3 },
        bodyBack: { rotate: -8 },
      },
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: {
        faceBack: { y: 1, rotate: 4, scaleY: 0.86 },
        head: { rotate: 3 },
        bodyBack: { rotate: -8 },
      },
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { root: { scaleY: 0.98 }, head: { y: 1, rotate: -2 }, body: { rotate: 1 } },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -5 }, { rotate: 5 }], periodMs: 700 },
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { head: { rotate: -7 }, faceBack: { scaleY: 1.06 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -7 }, faceBack: { scaleY: 1.06 } },
    },
    econReward: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin' },
      layers: { faceBack: { scaleY: 1.14 }, head: { rotate: -4 }, limbL: { y: -4, rotate: 9 } },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst', tint: 'companion' }],
      idleLoop: {
        layer: 'limbL',
        keyframes: [
          { y: -4, rotate: 2 },
          { y: -4, rotate: 12 },
        ],
        periodMs: 480,
      },
    },
    econLevelUp: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grinWide' },
      layers: {
        root: { y: -5, spring: 'pop' },
        limbL: { y: -5, rotate: 12 },
        limbR: { rotate: -22 },
        faceBack: { scaleY: 1.16 },
      },
      fx: [
        { kind: 'confetti', count: 9, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      entrance: { squash: 0.91, ms: 110 },
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: { head: { rotate: 2 }, cheeks: { scale: 1.12 } },
      fx: [{ kind: 'noteMusic', count: 2, mode: 'loop' }],
      idleLoop: { layer: 'body', keyframes: [{ scale: 1.008 }, { scale: 0.995 }], periodMs: 420 },
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { faceBack: { rotate: 4, scaleY: 0.88 }, head: { rotate: 2 } },
      idleLoop: {
        layer: 'limbL',
        keyframes: [
          { y: -3, rotate: 6 },
          { y: -3, rotate: 16 },
        ],
        periodMs: 200,
      },
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        faceBack: { y: 1, rotate: 5, scaleY: 0.84 },
        head: { y: 1, rotate: 4 },
        bodyBack: { rotate: -12 },
        limbL: { y: 2, rotate: -6 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst', tint: 'info', origin: [42, 34] }],
    },
    sysError: {
      faces: { eyes: 'dizzy', brows: 'raised', beak: 'o' },
      layers: { head: { rotate: 4 }, faceBack: { rotate: 8, scaleY: 0.92 } },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 1, rotate: -2 },
        faceBack: { rotate: -3 },
        limbR: { opacity: 0 },
      },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 560 },
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { head: { y: -1, rotate: -8 }, faceBack: { rotate: -3 }, body: { rotate: -1 } },
      idleLoop: { layer: 'bodyBack', keyframes: [{ rotate: -8 }, { rotate: 8 }], periodMs: 1400 },
    },
    memeDeadpan: { faces: { eyes: 'dead', brows: 'flat', beak: 'flat' } },
    memeUnbothered: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'smile' },
      layers: {
        root: { rotate: -4 },
        head: { y: -1, rotate: -7 },
        limbL: { y: 2, rotate: -8 },
        limbR: { y: 2, rotate: 6 },
      },
    },
    vsVictory: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        limbL: { y: -5, rotate: 12 },
        limbR: { rotate: -26 },
        faceBack: { scaleY: 1.14 },
      },
      fx: [
        { kind: 'confetti', count: 8, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
      entrance: { squash: 0.92, ms: 100 },
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { head: { rotate: -3 } },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool' },
      layers: { head: { rotate: -3 } },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: { head: { rotate: -3 } },
    },
  },
  fidgets: [
    {
      name: 'earFlick',
      steps: [
        { ms: 180, pose: { layers: { faceBack: { rotate: -6, scaleY: 1.04 } } } },
        { ms: 150, pose: { layers: { faceBack: { rotate: 2 } } } },
      ],
    },
    {
      name: 'tailSwish',
      steps: [
        { ms: 360, pose: { layers: { bodyBack: { rotate: 10 } } } },
        { ms: 320, pose: { layers: { bodyBack: { rotate: -8 } } } },
      ],
    },
    {
      name: 'groomPaw',
      steps: [
        {
          ms: 560,
          pose: {
            faces: { eyes: 'closedContent' },
            layers: { limbL: { x: 5, y: -8, rotate: 30 }, head: { x: -1, rotate: 6 } },
          },
        },
      ],
    },
    {
      name: 'bellCheck',
      steps: [
        { ms: 420, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { y: 2, rotate: 9 } } } },
      ],
    },
  ],
};
