/*
 * Describes as plain data how the kappa holds itself: one pose for each family of states, closer
 * ones for single states, and short fidgets for quiet moments. A pose picks face variants by name,
 * moves layers, and may throw effects or keep a layer swinging. The names under faces must exist
 * in the variants that the rig gathers, as cucumber does in prop and grumpy in hands. Effects take
 * their drawing and their starting point from fxLooks unless the entry gives an origin. Fidgets
 * are what IdleLife.nextFidget draws from, and their steps are of the kind that Interlude plays in
 * turn.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Many state poses write out their family's layers again with another face: greetMorning and
 * greetFarewell hold those of greet, winMasteryUp and winFirstTime those of win, econGoalMet those
 * of econ. Change them together to keep them alike. Negative y lifts, and a mirrored gesture needs
 * opposite signs of x and rotate for limbL and limbR but the same y. vsDemotion sets limbR to
 * opacity 0 because the grumpy hands already draw both arms; without it a third would show. The
 * fidgets are equally likely, so a fifth lowers the chance of each from 1/4 to 1/5. The steps of
 * checkDish last 560 + 300 = 860 ms.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {},
    greet: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'smile' },
      layers: {
        head: { y: 1, rotate: 5 },
        limbL: { x: 3, rotate: 16 },
        limbR: { x: -3, rotate: -16 },
      },
    },
    teach: {
      faces: { eyes: 'wide', brows: 'raised', beak: 'open' },
      layers: { limbL: { y: -3, rotate: 22 }, limbR: { y: -3, rotate: -22 }, head: { rotate: -2 } },
    },
    win: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'smile' },
      layers: {
        root: { y: -2, spring: 'pop' },
        limbL: { rotate: 20 },
        limbR: { rotate: -20 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    lose: {
      faces: { eyes: 'closedSad', brows: 'sad', beak: 'frown' },
      layers: {
        head: { y: 1.5, rotate: 6 },
        faceBack: { rotate: 3 },
        limbL: { x: 5, y: -2, rotate: 28 },
        limbR: { x: -5, y: -2, rotate: -28 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    effort: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: { head: { rotate: -3 }, body: { rotate: 1 } },
    },
    sys: {
      faces: { eyes: 'wide', brows: 'raised', beak: 'o' },
      layers: { head: { rotate: -2 }, limbR: { rotate: -20 } },
    },
    econ: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'smile' },
      layers: {
        head: { rotate: -3 },
        limbL: { rotate: 14 },
        limbR: { rotate: -14 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    meme: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'flat' },
      layers: { head: { rotate: -3 } },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'smile' },
      layers: { head: { y: 2, rotate: 2 }, limbL: { rotate: -4 }, limbR: { rotate: 4 } },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        head: { y: 1, rotate: 5 },
        limbL: { x: 3, rotate: 16 },
        limbR: { x: -3, rotate: -16 },
      },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        head: { y: 1, rotate: 5 },
        limbL: { x: 3, rotate: 16 },
        limbR: { x: -3, rotate: -16 },
      },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: {
        root: { y: -2, spring: 'pop' },
        limbL: { rotate: 20 },
        limbR: { rotate: -20 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: {
        root: { y: -2, spring: 'pop' },
        limbL: { rotate: 20 },
        limbR: { rotate: -20 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        limbL: { x: 8, y: -13, rotate: 52, spring: 'limb' },
        limbR: { x: -8, y: -13, rotate: -52, spring: 'limb' },
        faceBack: { rotate: 5 },
        head: { rotate: -1 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    loseWrongAgain: {
      faces: { eyes: 'closedSad', brows: 'sad', beak: 'frown' },
      layers: {
        limbL: { x: 10, y: -18, rotate: 66, spring: 'limb' },
        limbR: { x: -10, y: -18, rotate: -66, spring: 'limb' },
        faceBack: { rotate: 7 },
        head: { y: 1, rotate: 3 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        root: { rotate: 2 },
        head: { y: 3, rotate: 10 },
        faceBack: { rotate: 12 },
        limbL: { x: 4, rotate: 24 },
        limbR: { x: -4, rotate: -24 },
      },
      fx: [{ kind: 'sweat', count: 3, mode: 'burst', tint: 'info', origin: [62, 8] }],
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: { limbL: { y: -2, rotate: 12 }, limbR: { y: -2, rotate: -12 } },
      fx: [
        { kind: 'shockBurst', count: 1, mode: 'burst' },
        { kind: 'sweat', count: 3, mode: 'burst' },
      ],
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        root: { scaleY: 0.97 },
        head: { y: 2, rotate: 4 },
        faceBack: { rotate: 6 },
        limbL: { x: 6, y: -8, rotate: 40 },
        limbR: { x: -6, y: -8, rotate: -40 },
      },
      fx: [{ kind: 'sweat', count: 4, mode: 'burst', tint: 'info', origin: [42, 34] }],
    },
    loseDefeat: {
      faces: { eyes: 'lowLids', brows: 'neutral', beak: 'flat' },
      layers: {
        head: { y: 2, rotate: 5 },
        limbL: { y: 2, rotate: -4 },
        limbR: { y: 2, rotate: 4 },
      },
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: {
        limbR: { x: -7, y: -11, rotate: -50, spring: 'limb' },
        head: { rotate: 3 },
        body: { scaleY: 0.98 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst', origin: [30, 20] }],
    },
    winPerfect: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grinWide' },
      layers: {
        root: { y: -2, spring: 'pop' },
        limbL: { x: 7, y: -12, rotate: 48 },
        limbR: { x: -7, y: -12, rotate: -48 },
        cheeks: { scale: 1.15 },
      },
      fx: [
        { kind: 'sparkle', count: 5, mode: 'burst' },
        { kind: 'hearts', count: 3, mode: 'burst' },
      ],
    },
    winStreak: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin' },
      layers: { root: { y: -2, spring: 'pop' }, limbL: { rotate: 26 }, limbR: { rotate: -26 } },
      fx: [
        { kind: 'sparkle', count: 4, mode: 'burst' },
        { kind: 'confetti', count: 4, mode: 'burst' },
      ],
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -5 }, limbR: { x: -5, y: -7, rotate: -40 } },
    },
    effortWriting: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: { head: { y: 2, rotate: 7 }, limbR: { x: -2, rotate: -18 } },
    },
    econReward: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin', prop: 'cucumber' },
      layers: { limbR: { y: -4, rotate: -38 }, head: { rotate: -3 }, cheeks: { scale: 1.12 } },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst', tint: 'companion' }],
    },
    sysError: {
      faces: { eyes: 'dizzy', brows: 'sad', beak: 'o' },
      layers: { head: { rotate: 3 }, faceBack: { rotate: 6 } },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
    },
    sysMaintenance: {
      faces: { eyes: 'neutral', brows: 'knit', beak: 'flat' },
      layers: { limbR: { rotate: -26 }, head: { rotate: 3 } },
      fx: [{ kind: 'steam', count: 2, mode: 'loop' }],
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { head: { rotate: -2 }, limbR: { rotate: -20 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -2 }, limbR: { rotate: -20 } },
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        head: { rotate: -3 },
        limbL: { rotate: 14 },
        limbR: { rotate: -14 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst', tint: 'companion' }],
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 } },
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: { body: { rotate: 1.5 }, head: { rotate: -2 }, limbR: { opacity: 0 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    memeCope: {
      faces: { eyes: 'closedHappy', brows: 'sad', beak: 'smile' },
      layers: { head: { rotate: 2 }, faceBack: { rotate: 4 }, cheeks: { scale: 1.12 } },
      fx: [{ kind: 'sweat', count: 3, mode: 'burst' }],
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.96 },
        limbL: { y: -4, rotate: 54 },
        limbR: { y: -4, rotate: -54 },
      },
      fx: [
        { kind: 'sweat', count: 3, mode: 'burst' },
        { kind: 'speedLines', count: 4, mode: 'burst' },
      ],
      idleLoop: { layer: 'faceBack', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 240 },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: {
        root: { scaleY: 0.97 },
        head: { y: 3, rotate: 6 },
        faceBack: { rotate: 7 },
        limbL: { y: 3, rotate: -8 },
        limbR: { y: 3, rotate: 8 },
      },
      fx: [{ kind: 'steam', count: 1, mode: 'burst' }],
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: { head: { rotate: -3 } },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool' },
      layers: { head: { rotate: -3 } },
    },
  },
  fidgets: [
    {
      name: 'checkDish',
      steps: [
        { ms: 560, pose: { faces: { eyes: 'up' }, layers: { head: { rotate: -2 } } } },
        { ms: 300, pose: { faces: { eyes: 'closedContent', beak: 'smile' } } },
      ],
    },
    {
      name: 'polishShell',
      steps: [
        {
          ms: 520,
          pose: {
            faces: { eyes: 'closedContent' },
            layers: { head: { x: -2, rotate: 8 }, limbR: { x: -4, rotate: -26 } },
          },
        },
      ],
    },
    {
      name: 'shyFidget',
      steps: [
        {
          ms: 300,
          pose: {
            layers: {
              limbL: { x: 2, rotate: 10 },
              limbR: { x: -2, rotate: -10 },
              head: { rotate: 3 },
            },
          },
        },
        { ms: 260, pose: { layers: { limbL: { rotate: 4 }, limbR: { rotate: -4 } } } },
      ],
    },
    {
      name: 'deepBreath',
      steps: [
        {
          ms: 620,
          pose: {
            faces: { eyes: 'closedContent', beak: 'o' },
            layers: { root: { y: -1, scaleY: 1.03 } },
          },
        },
      ],
    },
  ],
};
