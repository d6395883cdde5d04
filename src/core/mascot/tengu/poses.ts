/*
 * Holds the pose data for one mascot: which face variants to show, how to offset, turn or scale
 * each layer, and which effects or loops go with it. Broad families give a general pose, and named
 * states give more specific ones, with names that start with their family's. Fidgets are short
 * timed sequences of partial poses. Face names are keys into the variant sets, so `fan` and
 * `grumpy` must exist in the prop and hands sets, and layer turns depend on the rig's pivots.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Family and state poses each name eyes, brows and beak, while fidget steps may list just what
 * they change. The recurring limb pair mirrors x and rotation (7 and 34 against -7 and -34), so
 * edit both sides together. Poses with the fan turn `limbR` instead, from -30 to -68, because the
 * prop is held in that hand. In `vsDemotion`, the `grumpy` hands draw both folded arms, so `limbR`
 * needs opacity 0 or a third arm shows. Step times add up: `sizeYouUp` lasts 540 + 380 = 920 ms.
 * The `loseNearMiss` loop starts at -3, matching its head rotation.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {
      faces: { eyes: 'narrow', brows: 'flat', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -2 },
      },
    },
    greet: {
      faces: { eyes: 'neutral', brows: 'neutral', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: 1.5, rotate: 3 },
      },
    },
    teach: {
      faces: { eyes: 'neutral', brows: 'knit', beak: 'open', prop: 'fan' },
      layers: { limbR: { rotate: -42, spring: 'limb' }, head: { rotate: -3 } },
    },
    win: {
      faces: { eyes: 'closedContent', brows: 'raised', beak: 'smirk' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: -1, rotate: -4 },
        beak: { rotate: -7 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    lose: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'frown' },
      layers: {
        head: { y: 1, rotate: 4 },
        beak: { y: 1, rotate: 10 },
        bodyBack: { y: 1, scaleY: 0.94 },
      },
    },
    effort: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat' },
      layers: {
        root: { scaleX: 1.01, scaleY: 0.98 },
        body: { rotate: 2 },
        head: { x: 1, rotate: -3 },
      },
    },
    sys: {
      faces: { eyes: 'neutral', brows: 'raised', beak: 'open', prop: 'fan' },
      layers: { limbR: { rotate: -36 }, head: { rotate: -2 } },
    },
    econ: {
      faces: { eyes: 'sideGlance', brows: 'asym', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
        beak: { rotate: -5 },
      },
      fx: [{ kind: 'sparkle', count: 2, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { eyes: 'narrow', brows: 'knit', beak: 'flat', prop: 'fan' },
      layers: {
        body: { rotate: 2 },
        head: { x: 1, rotate: -2 },
        bodyBack: { scaleX: 1.08, scaleY: 1.04 },
        limbR: { rotate: -30 },
      },
    },
    meme: {
      faces: { eyes: 'lowLids', brows: 'flat', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
      },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: 2, rotate: 5 },
        beak: { rotate: 8 },
      },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'laugh', beak: 'laugh' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: 1.5, rotate: 3 },
      },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: 1.5, rotate: 3 },
      },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: -1, rotate: -4 },
        beak: { rotate: -7 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'love', beak: 'love' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: -1, rotate: -4 },
        beak: { rotate: -7 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        head: { y: 1, rotate: 4 },
        beak: { y: 1, rotate: 10 },
        bodyBack: { y: 1, scaleY: 0.94 },
      },
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        head: { y: 1, rotate: 4 },
        beak: { y: 1, rotate: 10 },
        bodyBack: { y: 1, scaleY: 0.94 },
      },
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { limbR: { rotate: -36 }, head: { rotate: -2 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { limbR: { rotate: -36 }, head: { rotate: -2 } },
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'laugh', beak: 'laugh' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
        beak: { rotate: -5 },
      },
      fx: [{ kind: 'sparkle', count: 2, mode: 'burst', tint: 'companion' }],
    },
    vsQueue: {
      faces: { eyes: 'narrow', brows: 'flat', beak: 'flat' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -2 },
      },
      idleLoop: { layer: 'feet', keyframes: [{ y: 0 }, { y: -0.9 }], periodMs: 460 },
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised', prop: 'fan' },
      layers: {
        root: { y: -2, spring: 'pop' },
        limbR: { rotate: -68, spring: 'limb' },
        beak: { rotate: -8 },
        bodyBack: { scaleX: 1.12, scaleY: 1.06 },
      },
      fx: [{ kind: 'shockBurst', count: 1, mode: 'burst' }],
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry', prop: 'fan' },
      layers: {
        root: { scaleX: 1.04, scaleY: 0.93 },
        body: { rotate: 3 },
        head: { x: 1, rotate: -3 },
        limbR: { rotate: -40 },
      },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug', prop: 'fan' },
      layers: {
        head: { y: -1, rotate: -5 },
        beak: { rotate: -9 },
        limbR: { x: -2, y: -5, rotate: -46, spring: 'limb' },
      },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: { body: { rotate: 3 }, head: { rotate: -3 }, beak: { rotate: 4 } },
    },
    vsVictory: {
      faces: { eyes: 'closedHappy', brows: 'raised', beak: 'grin' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        root: { y: -4, spring: 'pop' },
        beak: { rotate: -12 },
        bodyBack: { scaleX: 1.16, scaleY: 1.1 },
      },
      fx: [
        { kind: 'confetti', count: 8, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
      entrance: { squash: 0.92, ms: 110 },
    },
    vsPromotion: {
      faces: { eyes: 'closedContent', brows: 'neutral', beak: 'smile', prop: 'fan' },
      layers: {
        body: { y: -1, scaleY: 1.04 },
        head: { y: -1, rotate: -4 },
        beak: { rotate: -10 },
        limbR: { rotate: -34 },
      },
      fx: [
        { kind: 'sparkle', count: 5, mode: 'burst' },
        { kind: 'confetti', count: 4, mode: 'burst' },
      ],
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: {
        head: { y: 2, rotate: 6 },
        beak: { y: 1, rotate: 16 },
        bodyBack: { y: 1, scaleY: 0.9 },
        limbR: { opacity: 0 },
      },
      fx: [{ kind: 'steam', count: 2, mode: 'loop' }],
    },
    winPerfect: {
      faces: { eyes: 'sparkle', brows: 'raised', beak: 'grin', prop: 'fan' },
      layers: {
        head: { y: -1, rotate: -5 },
        beak: { rotate: -12 },
        limbR: { rotate: -40 },
        bodyBack: { scaleX: 1.1, scaleY: 1.06 },
      },
      fx: [
        { kind: 'confetti', count: 8, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -1 },
      },
      idleLoop: { layer: 'beak', keyframes: [{ rotate: -2 }, { rotate: 2 }], periodMs: 220 },
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'crying', beak: 'crying' },
      layers: {
        head: { y: 2, rotate: 5 },
        beak: { y: 1, rotate: 14 },
        limbL: { y: 2, rotate: 10 },
        limbR: { y: 2, rotate: -10 },
      },
      fx: [{ kind: 'steam', count: 1, mode: 'burst' }],
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
        beak: { rotate: -4 },
      },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -3 }, { rotate: 2 }], periodMs: 480 },
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused', prop: 'fan' },
      layers: { head: { rotate: -5 }, limbR: { x: -6, y: -7, rotate: -46 }, beak: { rotate: -3 } },
    },
    teachWarn: {
      faces: { eyes: 'wide', brows: 'knit', beak: 'open', prop: 'fan' },
      layers: {
        limbR: { rotate: -58, spring: 'limb' },
        head: { rotate: -2 },
        bodyBack: { scaleX: 1.1 },
      },
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { y: -1, rotate: -7 },
        beak: { rotate: -16 },
        body: { rotate: -1 },
      },
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        root: { scaleX: 1.03, scaleY: 0.95 },
        bodyBack: { scaleX: 1.2, scaleY: 1.12 },
        limbL: { y: -4, rotate: 50 },
        limbR: { y: -4, rotate: -50 },
      },
      fx: [
        { kind: 'sweat', count: 3, mode: 'burst' },
        { kind: 'speedLines', count: 4, mode: 'burst' },
      ],
      idleLoop: { layer: 'root', keyframes: [{ x: -1 }, { x: 1 }], periodMs: 150 },
    },
    memeDeadpan: {
      faces: { eyes: 'dead', brows: 'flat', beak: 'flat' },
      layers: { limbL: { x: 7, y: -4, rotate: 34 }, limbR: { x: -7, y: -4, rotate: -34 } },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
      },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'sleepy', beak: 'sleepy' },
      layers: {
        limbL: { x: 7, y: -4, rotate: 34 },
        limbR: { x: -7, y: -4, rotate: -34 },
        head: { rotate: -3 },
      },
    },
  },
  fidgets: [
    {
      name: 'fanFlick',
      steps: [
        {
          ms: 420,
          pose: { faces: { prop: 'fan' }, layers: { limbR: { rotate: -44, spring: 'limb' } } },
        },
      ],
    },
    {
      name: 'noseTilt',
      steps: [{ ms: 460, pose: { layers: { beak: { rotate: -6 }, head: { rotate: -3 } } } }],
    },
    {
      name: 'wingShrug',
      steps: [
        { ms: 260, pose: { layers: { bodyBack: { scaleX: 1.05, scaleY: 1.08 } } } },
        { ms: 200, pose: { layers: { bodyBack: { scaleY: 0.98 } } } },
      ],
    },
    {
      name: 'sizeYouUp',
      steps: [
        {
          ms: 540,
          pose: { faces: { eyes: 'sideNarrow' }, layers: { head: { y: -1, rotate: -6 } } },
        },
        { ms: 380, pose: { faces: { eyes: 'narrow' }, layers: { head: { rotate: 4 } } } },
      ],
    },
  ],
};
