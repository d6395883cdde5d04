/*
 * Supplies pose data for one character as a plain lookup table, with no logic of its own. Broad
 * families such as greet or vs each have a base pose, and finer states, whose keys start with a
 * family name, have their own entries. A pose pairs named face variants with small transforms per
 * rig layer, and may add particle effects, a looping sway or a squash on entry. State entries
 * often restate their family's layer values and change just the faces, so retuning a family here
 * does not alter those copies. Short timed fidget sequences sit beside the poses.
 */
import type { MascotPoseTable } from '../poses';

/**
 * Keyframes of an idle loop repeat the scale the pose gives that layer: memeHype holds bodyBack at
 * scaleX 1.15 and scaleY 1.26 in both frames while rotation swings from -2 to 2, so change both
 * places together. In vsDemotion, the grumpy hands variant draws both folded arms, so limbR gets
 * opacity 0; without it a third arm would show. Arm rotations are mirrored by sign, as in greet
 * with 8 on limbL and -8 on limbR. Fidget steps each carry their own duration, so earFlick takes
 * 200 + 160 = 360 ms. Face strings must match variant keys, as 'grumpy' does in hands.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {
      idleLoop: {
        layer: 'bodyBack',
        keyframes: [{ rotate: -1.5 }, { rotate: 1.5 }],
        periodMs: 5200,
        phaseSpreadMs: 1700,
      },
    },
    greet: {
      faces: { eyes: 'closedContent', beak: 'smile', brows: 'neutral' },
      layers: {
        root: { rotate: 2 },
        head: { y: 2, rotate: 6 },
        faceBack: { rotate: 3 },
        limbL: { rotate: 8 },
        limbR: { rotate: -8 },
      },
    },
    teach: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'open' },
      layers: { head: { rotate: -3 }, faceBack: { scaleY: 1.08 }, limbR: { rotate: -30 } },
    },
    win: {
      faces: { brows: 'raised', eyes: 'closedHappy', beak: 'smile' },
      layers: {
        head: { y: -1, rotate: -4 },
        bodyBack: { scaleX: 1.05, scaleY: 1.08 },
        faceBack: { scaleY: 1.06 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    lose: {
      faces: { brows: 'sad', eyes: 'neutral', beak: 'flat' },
      layers: {
        head: { y: 1, rotate: 3 },
        faceBack: { rotate: 6, scaleY: 0.92 },
        bodyBack: { y: 1, scaleY: 0.95 },
      },
    },
    effort: {
      faces: { brows: 'neutral', eyes: 'narrow', beak: 'flat' },
      layers: { head: { rotate: -3 }, faceBack: { scaleY: 1.05 } },
    },
    sys: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'neutral' },
      layers: { faceBack: { scaleY: 1.1 }, head: { rotate: -2 } },
    },
    econ: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'smile' },
      layers: {
        head: { rotate: -3 },
        bodyBack: { scaleX: 1.04, scaleY: 1.06 },
        cheeks: { scale: 1.08 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { brows: 'knit', eyes: 'narrow', beak: 'smirk' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
      },
    },
    meme: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'flat' },
      layers: { head: { rotate: -3 } },
    },
  },
  statePoses: {
    ambientSleep: {
      faces: { eyes: 'closedContent', beak: 'neutral', brows: 'neutral' },
      layers: {
        head: { y: 3, rotate: 10 },
        faceBack: { rotate: 10, scaleY: 0.88 },
        bodyBack: { rotate: -6, scaleX: 1.06 },
        limbL: { rotate: -4 },
        limbR: { rotate: 4 },
      },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    ambientPeek: {
      faces: { eyes: 'sideGlance', beak: 'neutral', brows: 'raised' },
      layers: { root: { x: -3 }, head: { x: -2, rotate: -8 }, faceBack: { rotate: -6 } },
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        root: { rotate: 2 },
        head: { y: 2, rotate: 6 },
        faceBack: { rotate: 3 },
        limbL: { rotate: 8 },
        limbR: { rotate: -8 },
      },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        root: { rotate: 2 },
        head: { y: 2, rotate: 6 },
        faceBack: { rotate: 3 },
        limbL: { rotate: 8 },
        limbR: { rotate: -8 },
      },
    },
    teachPoint: {
      faces: { brows: 'asym', eyes: 'neutral', beak: 'open', prop: 'pointer' },
      layers: {
        head: { rotate: -4 },
        faceBack: { scaleY: 1.12 },
        limbR: { rotate: -56, spring: 'limb' },
        body: { rotate: -1 },
      },
    },
    teachRead: {
      faces: { eyes: 'lowLids', beak: 'neutral', brows: 'neutral', prop: 'scroll' },
      layers: {
        head: { y: 2, rotate: 7 },
        limbL: { x: 2, rotate: 12 },
        limbR: { x: -2, rotate: -12 },
      },
    },
    teachHint: {
      faces: { brows: 'asym', eyes: 'sideNarrow', beak: 'smirk' },
      layers: { head: { rotate: -7 }, faceBack: { rotate: 6 }, limbR: { rotate: -26 } },
    },
    teachWarn: {
      faces: { brows: 'knit', eyes: 'wide', beak: 'open' },
      layers: {
        head: { rotate: -1 },
        faceBack: { scaleY: 1.18 },
        limbR: { rotate: -46 },
        bodyBack: { scaleY: 1.06 },
      },
    },
    teachCorrection: {
      faces: { brows: 'neutral', eyes: 'neutral', beak: 'smile' },
      layers: { head: { rotate: 4 }, faceBack: { rotate: 3 }, limbR: { rotate: -20 } },
      idleLoop: { layer: 'head', keyframes: [{ rotate: 4 }, { rotate: 1 }], periodMs: 1600 },
    },
    winCorrectFast: {
      faces: { brows: 'asym', eyes: 'narrow', beak: 'smirk' },
      layers: {
        head: { y: -1, rotate: -5 },
        bodyBack: { scaleX: 1.06, scaleY: 1.1 },
        faceBack: { scaleY: 1.08 },
      },
      fx: [{ kind: 'speedLines', count: 3, mode: 'burst' }],
    },
    winPerfect: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -3, spring: 'pop' },
        bodyBack: { y: -2, scaleX: 1.16, scaleY: 1.22 },
        faceBack: { scaleY: 1.12 },
        head: { y: -1, rotate: -4 },
        cheeks: { scale: 1.12 },
      },
      fx: [
        { kind: 'sparkle', count: 7, mode: 'burst' },
        { kind: 'confetti', count: 6, mode: 'burst' },
      ],
      entrance: { squash: 0.94, ms: 100 },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: {
        body: { y: -1, scaleY: 1.02 },
        bodyBack: { scaleX: 1.08, scaleY: 1.14 },
        head: { rotate: -3 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    winStreak: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -2, spring: 'pop' },
        bodyBack: { scaleX: 1.1, scaleY: 1.16 },
        faceBack: { scaleY: 1.1 },
      },
      fx: [
        { kind: 'sparkle', count: 5, mode: 'burst' },
        { kind: 'confetti', count: 4, mode: 'burst' },
      ],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: {
        head: { y: -1, rotate: -4 },
        bodyBack: { scaleX: 1.05, scaleY: 1.08 },
        faceBack: { scaleY: 1.06 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { head: { rotate: 3 }, faceBack: { rotate: 8, scaleY: 0.9 }, limbR: { rotate: -10 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        head: { y: 2, rotate: 5 },
        faceBack: { rotate: 10, scaleY: 0.85 },
        bodyBack: { y: 2, scaleY: 0.9 },
      },
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: { head: { rotate: -3 }, faceBack: { scaleY: 1.08 } },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -3 }, { rotate: 2 }], periodMs: 520 },
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        head: { y: 1, rotate: 3 },
        faceBack: { rotate: 6, scaleY: 0.92 },
        bodyBack: { y: 1, scaleY: 0.95 },
      },
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        head: { y: 1, rotate: 3 },
        faceBack: { rotate: 6, scaleY: 0.92 },
        bodyBack: { y: 1, scaleY: 0.95 },
      },
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: {
        head: { rotate: -6 },
        limbR: { x: -4, y: -5, rotate: -38 },
        faceBack: { rotate: -4 },
      },
    },
    effortSearching: {
      faces: { brows: 'raised', eyes: 'sideGlance', beak: 'neutral' },
      layers: { faceBack: { scaleY: 1.1 } },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 2400 },
    },
    sysError: {
      faces: { brows: 'knit', eyes: 'dizzy', beak: 'o' },
      layers: { head: { rotate: 3 }, faceBack: { rotate: 8, scaleY: 0.95 } },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
    },
    sysEmpty: {
      faces: { brows: 'sad', eyes: 'neutral', beak: 'flat' },
      layers: { head: { rotate: 5 }, limbL: { y: -2, rotate: 20 }, limbR: { y: -2, rotate: -20 } },
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: { faceBack: { scaleY: 1.1 }, head: { rotate: -2 } },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { faceBack: { scaleY: 1.1 }, head: { rotate: -2 } },
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: {
        head: { rotate: -3 },
        bodyBack: { scaleX: 1.04, scaleY: 1.06 },
        cheeks: { scale: 1.08 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst', tint: 'companion' }],
    },
    vsVictory: {
      faces: { brows: 'asym', eyes: 'closedHappy', beak: 'grin' },
      layers: {
        root: { y: -2, spring: 'pop' },
        bodyBack: { scaleX: 1.12, scaleY: 1.2 },
        head: { y: -1, rotate: -5 },
      },
      fx: [
        { kind: 'confetti', count: 6, mode: 'burst' },
        { kind: 'sparkle', count: 4, mode: 'burst' },
      ],
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
      },
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
      },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
      },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
      },
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: {
        body: { rotate: 1.5 },
        head: { x: 1, rotate: -2 },
        faceBack: { rotate: -2, scaleY: 1.1 },
        limbR: { opacity: 0 },
      },
    },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug' },
      layers: {
        head: { y: -1, rotate: -7 },
        faceBack: { rotate: -3, scaleY: 1.06 },
        bodyBack: { scaleX: 1.06, scaleY: 1.1 },
        body: { rotate: -1 },
      },
      idleLoop: {
        layer: 'bodyBack',
        keyframes: [
          { rotate: -2, scaleX: 1.06, scaleY: 1.1 },
          { rotate: 3, scaleX: 1.06, scaleY: 1.1 },
        ],
        periodMs: 1800,
      },
    },
    memeDeadpan: { faces: { brows: 'flat', eyes: 'dead', beak: 'flat' } },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool' },
      layers: { head: { rotate: -8 }, faceBack: { rotate: -8 } },
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: { faceBack: { rotate: 7, scaleY: 0.82 }, head: { rotate: 1 } },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
      idleLoop: { layer: 'root', keyframes: [{ x: -0.6 }, { x: 0.6 }], periodMs: 160 },
    },
    memeCope: {
      faces: { brows: 'sad', eyes: 'closedHappy', beak: 'smile' },
      layers: {
        head: { rotate: 2 },
        limbR: { y: -2, rotate: -24 },
        faceBack: { rotate: 4, scaleY: 0.94 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    memeHype: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -1.5, spring: 'pop' },
        bodyBack: { scaleX: 1.15, scaleY: 1.26 },
        faceBack: { scaleY: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
      idleLoop: {
        layer: 'bodyBack',
        keyframes: [
          { rotate: -2, scaleX: 1.15, scaleY: 1.26 },
          { rotate: 2, scaleX: 1.15, scaleY: 1.26 },
        ],
        periodMs: 900,
      },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: {
        head: { y: 3, rotate: 6 },
        faceBack: { y: 1.5, rotate: 10, scaleY: 0.78 },
        bodyBack: { y: 2, scaleY: 0.85 },
      },
      fx: [{ kind: 'steam', count: 1, mode: 'burst' }],
    },
    memeChefsKiss: {
      faces: { brows: 'raised', eyes: 'closedContent', beak: 'o' },
      layers: {
        head: { rotate: -4 },
        limbR: { x: -6, y: -6, rotate: -44, spring: 'limb' },
        faceBack: { scaleY: 1.08 },
      },
      fx: [{ kind: 'hearts', count: 1, mode: 'burst' }],
    },
    memeSkillIssue: {
      faces: { brows: 'asym', eyes: 'sideNarrow', beak: 'smirk' },
      layers: { head: { rotate: -6 }, faceBack: { rotate: -6 }, limbR: { y: -1, rotate: -20 } },
    },
    memeUnbothered: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'smile' },
      layers: { root: { rotate: -2 }, head: { y: -1, rotate: -6 }, bodyBack: { scaleY: 1.05 } },
      idleLoop: {
        layer: 'bodyBack',
        keyframes: [
          { rotate: -1.5, scaleY: 1.05 },
          { rotate: 1.5, scaleY: 1.05 },
        ],
        periodMs: 2600,
      },
    },
  },
  fidgets: [
    {
      name: 'earFlick',
      steps: [
        { ms: 200, pose: { layers: { faceBack: { rotate: -7, scaleY: 1.05 } } } },
        { ms: 160, pose: { layers: { faceBack: { rotate: 2 } } } },
      ],
    },
    {
      name: 'tailSwish',
      steps: [
        { ms: 420, pose: { layers: { bodyBack: { rotate: 6, scaleX: 1.05 } } } },
        { ms: 360, pose: { layers: { bodyBack: { rotate: -4 } } } },
      ],
    },
    {
      name: 'groom',
      steps: [
        {
          ms: 540,
          pose: {
            faces: { eyes: 'closedContent' },
            layers: { head: { x: -2, y: 2, rotate: 12 }, limbL: { rotate: 18 } },
          },
        },
      ],
    },
    {
      name: 'surveyRoom',
      steps: [
        { ms: 520, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: -7 } } } },
        {
          ms: 480,
          pose: {
            faces: { eyes: 'sideGlance' },
            layers: { head: { rotate: 6 }, faceBack: { rotate: 4 } },
          },
        },
      ],
    },
  ],
};
