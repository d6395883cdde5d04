/*
 * Describes as plain data how the karasu holds itself, with a pose for each family, many for
 * single states, and the fidgets for quiet moments. Besides faces, layers and effects, some poses
 * swing a layer in an idleLoop, and some have an entrance, which squashed in the interlude module
 * can turn into a short crouch before the jump. The crest, faceBack, follows the mood through its
 * scaleY, from 0.78 in loseFail to 1.35 in econLevelUp and memeHype. The memeDeadpan pose sets
 * life to off, the mode in which IdleLife.step stops both breath and blink.
 */
import type { MascotPoseTable } from '../poses';

/**
 * If a loop moves a value that its pose also sets, its first keyframe repeats it, as in
 * effortThinking, sysError, loseNearMiss and memeHype, so change both together. periodMs must stay
 * above zero, since IdleLife.phaseOf divides by it. A smaller squash crouches deeper: 0.9 gives
 * scaleY 0.9 and scaleX 1 / √0.9, about 1.054. Poses with smug, grumpy or cool hands hide limbR,
 * as the kappa's does for its folded arms. Both panic poses share one head shift and scale and
 * hide faceBack; keep them alike. The 12 confetti of econLevelUp just meet the burstCap of normal
 * intensity.
 */
export const poses: MascotPoseTable = {
  familyPoses: {
    ambient: {},
    greet: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'smile' },
      layers: {
        head: { rotate: -6 },
        limbR: { rotate: -42, spring: 'limb' },
        faceBack: { rotate: -3 },
      },
    },
    teach: {
      faces: { brows: 'neutral', eyes: 'neutral', beak: 'open' },
      layers: { head: { rotate: 4 }, limbR: { rotate: -26 }, body: { rotate: 1 } },
    },
    win: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -3, spring: 'pop' },
        faceBack: { rotate: -4, scaleY: 1.12 },
        limbL: { rotate: 18 },
        limbR: { rotate: -18 },
        cheeks: { scale: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 5, mode: 'burst' }],
    },
    lose: {
      faces: { brows: 'sad', eyes: 'worried', beak: 'flat' },
      layers: {
        root: { scaleX: 1.015, scaleY: 0.97 },
        head: { y: 2, rotate: 4 },
        faceBack: { y: 1, rotate: 8, scaleY: 0.85 },
        limbL: { rotate: -6 },
        limbR: { rotate: 6 },
      },
    },
    effort: {
      faces: { brows: 'neutral', eyes: 'up', beak: 'flat' },
      layers: { head: { rotate: -6 }, limbL: { x: 3, y: -3, rotate: 24 } },
    },
    sys: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'neutral' },
      layers: { head: { rotate: -3 }, faceBack: { scaleY: 1.05 } },
    },
    econ: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -2, spring: 'pop' },
        faceBack: { rotate: -3, scaleY: 1.08 },
        cheeks: { scale: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst', tint: 'companion' }],
    },
    vs: {
      faces: { brows: 'knit', eyes: 'narrow', beak: 'flat' },
      layers: { body: { rotate: 2 }, head: { x: 1, rotate: -2 }, faceBack: { scaleY: 1.08 } },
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
        head: { y: 2, rotate: 7 },
        faceBack: { rotate: 9, scaleY: 0.85 },
        limbL: { rotate: -4 },
        limbR: { rotate: 4 },
      },
      fx: [{ kind: 'zzz', count: 3, mode: 'loop' }],
    },
    ambientPeek: {
      faces: { eyes: 'sideGlance', beak: 'neutral', brows: 'raised' },
      layers: { root: { x: -3 }, head: { x: -2, rotate: -10 }, faceBack: { rotate: -4 } },
    },
    greetMorning: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: { head: { rotate: -6 }, faceBack: { rotate: -3 } },
      idleLoop: { layer: 'limbR', keyframes: [{ rotate: -52 }, { rotate: -30 }], periodMs: 850 },
    },
    greetWelcomeFirstTime: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        limbL: { rotate: 44 },
        limbR: { rotate: -44 },
        faceBack: { rotate: -4, scaleY: 1.15 },
        cheeks: { scale: 1.15 },
      },
      fx: [{ kind: 'sparkle', count: 7, mode: 'burst' }],
      entrance: { squash: 0.92, ms: 110 },
    },
    greetFarewell: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        root: { rotate: 2 },
        head: { y: 3, rotate: 13 },
        limbR: { x: -3, rotate: -18 },
        faceBack: { rotate: 5 },
      },
    },
    teachPoint: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'open' },
      layers: {
        head: { rotate: -5 },
        limbR: { rotate: -58, spring: 'limb' },
        body: { rotate: -1 },
      },
    },
    teachRead: {
      faces: { eyes: 'neutral', beak: 'neutral', brows: 'neutral', prop: 'book' },
      layers: {
        head: { y: 2, rotate: 8 },
        limbL: { x: 2, rotate: 14 },
        limbR: { x: -2, rotate: -14 },
      },
    },
    teachHint: {
      faces: { brows: 'asym', eyes: 'sideGlance', beak: 'smirk' },
      layers: { head: { rotate: -8 }, limbR: { rotate: -32 } },
    },
    teachWarn: {
      faces: { brows: 'knit', eyes: 'wide', beak: 'open' },
      layers: { head: { rotate: -2 }, limbR: { rotate: -48 }, faceBack: { scaleY: 1.12 } },
    },
    teachCorrection: {
      faces: { brows: 'neutral', eyes: 'neutral', beak: 'smile' },
      layers: { head: { rotate: 5 }, limbR: { rotate: -22 } },
    },
    winCorrectFast: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -4, spring: 'pop' },
        faceBack: { rotate: -5, scaleY: 1.18 },
        limbL: { rotate: 22 },
        limbR: { rotate: -22 },
      },
      fx: [
        { kind: 'sparkle', count: 4, mode: 'burst' },
        { kind: 'speedLines', count: 4, mode: 'burst' },
      ],
    },
    winStreak: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -4, spring: 'pop' },
        faceBack: { rotate: -5, scaleY: 1.2 },
        cheeks: { scale: 1.15 },
        limbL: { rotate: 30 },
        limbR: { rotate: -30 },
      },
      fx: [
        { kind: 'sparkle', count: 6, mode: 'burst' },
        { kind: 'confetti', count: 6, mode: 'burst' },
      ],
    },
    winPerfect: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -6, scale: 1.04, spring: 'pop' },
        limbL: { rotate: 50 },
        limbR: { rotate: -50 },
        faceBack: { rotate: -6, scaleY: 1.3 },
        cheeks: { scale: 1.15 },
      },
      fx: [
        { kind: 'confetti', count: 10, mode: 'burst' },
        { kind: 'sparkle', count: 6, mode: 'burst' },
      ],
      entrance: { squash: 0.9, ms: 110 },
    },
    winMasteryUp: {
      faces: { eyes: 'shy', brows: 'shy', beak: 'shy' },
      layers: {
        body: { y: -1, scaleY: 1.03 },
        head: { y: -1, rotate: -4 },
        faceBack: { scaleY: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    winFirstTime: {
      faces: { eyes: 'love', brows: 'neutral', beak: 'love' },
      layers: {
        root: { y: -5, scale: 1.03, spring: 'pop' },
        limbL: { rotate: 46 },
        limbR: { rotate: -46 },
        faceBack: { rotate: -5, scaleY: 1.25 },
      },
      fx: [
        { kind: 'hearts', count: 4, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      entrance: { squash: 0.91, ms: 110 },
    },
    winComeback: {
      faces: { brows: 'knit', eyes: 'sparkle', beak: 'grin' },
      layers: {
        root: { y: -4, spring: 'pop' },
        limbR: { rotate: -70, spring: 'limb' },
        faceBack: { scaleY: 1.2 },
      },
      fx: [{ kind: 'speedLines', count: 5, mode: 'burst' }],
    },
    loseWrong: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.96 },
        limbL: { y: -2, rotate: 30 },
        limbR: { y: -2, rotate: -30 },
        head: { x: -0.75, y: 0.75, scaleX: 0.94, scaleY: 0.94 },
        faceBack: { opacity: 0 },
      },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    loseWrongAgain: {
      faces: { brows: 'sad', eyes: 'closedSad', beak: 'crying' },
      layers: {
        root: { scaleX: 1.015, scaleY: 0.97 },
        head: { y: 2, rotate: 4 },
        limbL: { rotate: -5 },
        limbR: { rotate: 5 },
        faceBack: { rotate: 7, scaleY: 0.9 },
      },
      fx: [{ kind: 'sweat', count: 1, mode: 'burst' }],
    },
    loseFail: {
      faces: { eyes: 'worried', brows: 'worried', beak: 'worried' },
      layers: {
        root: { scaleX: 1.02, scaleY: 0.95 },
        head: { y: 3, rotate: 6 },
        faceBack: { y: 2, rotate: 10, scaleY: 0.78 },
        limbL: { y: 2, rotate: -8 },
        limbR: { y: 2, rotate: 8 },
      },
    },
    loseTimeout: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        head: { rotate: -2 },
        faceBack: { scaleY: 1.2 },
        limbL: { rotate: 14 },
        limbR: { rotate: -14 },
      },
      fx: [
        { kind: 'sweat', count: 2, mode: 'burst' },
        { kind: 'shockBurst', count: 1, mode: 'burst' },
      ],
    },
    loseStreakBroken: {
      faces: { eyes: 'closedCrying', brows: 'neutral', beak: 'crying' },
      layers: {
        root: { scaleY: 0.95 },
        head: { y: 2 },
        faceBack: { rotate: 9, scaleY: 0.8 },
        limbL: { y: -2, rotate: 20 },
        limbR: { y: -2, rotate: -20 },
      },
    },
    loseDefeat: {
      faces: { brows: 'neutral', eyes: 'closedContent', beak: 'flat' },
      layers: {
        head: { y: 2, rotate: 7 },
        faceBack: { rotate: 6, scaleY: 0.88 },
        limbL: { rotate: -4 },
        limbR: { rotate: 4 },
      },
    },
    loseNearMiss: {
      faces: { eyes: 'bleh', brows: 'bleh', beak: 'bleh' },
      layers: {
        head: { rotate: -3 },
        limbL: { rotate: 16 },
        limbR: { rotate: -16 },
        faceBack: { scaleY: 1.1 },
      },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -3 }, { rotate: 3 }], periodMs: 420 },
    },
    effortThinking: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -7 }, limbL: { x: 4, y: -4, rotate: 28 } },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -7 }, { rotate: -4 }], periodMs: 2400 },
    },
    effortLoading: {
      faces: { eyes: 'neutral', beak: 'neutral' },
      idleLoop: { layer: 'root', keyframes: [{ y: 0 }, { y: -1.5 }], periodMs: 1200 },
    },
    effortListening: {
      faces: { brows: 'raised', eyes: 'neutral', beak: 'o' },
      layers: { head: { x: 1, rotate: -6 }, limbR: { x: -3, y: -3, rotate: -36 } },
    },
    effortWriting: {
      faces: { brows: 'knit', eyes: 'neutral', beak: 'flat', prop: 'pencil' },
      layers: { head: { y: 2, rotate: 8 }, limbR: { x: -2, rotate: -20 } },
    },
    effortSearching: {
      faces: { brows: 'raised', eyes: 'sideGlance', beak: 'neutral', prop: 'magnifier' },
      layers: { limbR: { x: -2, y: -4, rotate: -30 } },
      idleLoop: { layer: 'head', keyframes: [{ rotate: -6 }, { rotate: 6 }], periodMs: 2200 },
    },
    sysEmpty: {
      faces: { brows: 'sad', eyes: 'neutral', beak: 'flat' },
      layers: { head: { rotate: 6 }, limbL: { y: -3, rotate: 38 }, limbR: { y: -3, rotate: -38 } },
    },
    sysAllDone: {
      faces: { eyes: 'closedContent', brows: 'content', beak: 'content' },
      layers: {
        root: { y: -2 },
        limbL: { rotate: 34 },
        limbR: { rotate: -34 },
        faceBack: { scaleY: 1.1 },
      },
      fx: [{ kind: 'sparkle', count: 3, mode: 'burst' }],
    },
    sysError: {
      faces: { brows: 'raised', eyes: 'dizzy', beak: 'o' },
      layers: { head: { rotate: 3 }, faceBack: { rotate: 6, scaleY: 1.05 } },
      fx: [{ kind: 'starsDaze', count: 3, mode: 'loop' }],
      idleLoop: { layer: 'head', keyframes: [{ rotate: 3 }, { rotate: -3 }], periodMs: 1000 },
    },
    sysNotFound: {
      faces: { eyes: 'confused', brows: 'confused', beak: 'confused' },
      layers: { head: { rotate: -10 }, limbL: { rotate: 12 } },
    },
    sysOffline: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'flat' },
      layers: { head: { y: 1, rotate: 4 }, faceBack: { rotate: 5, scaleY: 0.92 } },
    },
    sysMaintenance: {
      faces: { brows: 'neutral', eyes: 'neutral', beak: 'flat' },
      layers: { limbR: { rotate: -30 }, head: { rotate: 4 } },
      fx: [{ kind: 'steam', count: 2, mode: 'loop' }],
    },
    sysLocked: {
      faces: { brows: 'sad', eyes: 'neutral', beak: 'flat' },
      layers: { head: { rotate: 5 } },
    },
    econLevelUp: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -7, scale: 1.05, spring: 'pop' },
        limbL: { rotate: 52 },
        limbR: { rotate: -52 },
        faceBack: { rotate: -6, scaleY: 1.35 },
        cheeks: { scale: 1.15 },
      },
      fx: [
        { kind: 'confetti', count: 12, mode: 'burst' },
        { kind: 'sparkle', count: 6, mode: 'burst' },
      ],
      entrance: { squash: 0.9, ms: 120 },
    },
    econStreakMilestone: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -5, spring: 'pop' },
        limbL: { rotate: 44 },
        limbR: { rotate: -44 },
        faceBack: { rotate: -5, scaleY: 1.25 },
      },
      fx: [
        { kind: 'confetti', count: 8, mode: 'burst' },
        { kind: 'hearts', count: 3, mode: 'burst' },
      ],
      entrance: { squash: 0.92, ms: 110 },
    },
    econReward: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin' },
      layers: { limbL: { x: 3, rotate: 26 }, limbR: { x: -3, rotate: -26 }, head: { rotate: -3 } },
      idleLoop: { layer: 'root', keyframes: [{ y: 0 }, { y: -1.4 }], periodMs: 620 },
    },
    econUnlock: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grin', glasses: 'glint' },
      layers: {
        limbR: { rotate: -62, spring: 'limb' },
        head: { rotate: -4 },
        faceBack: { scaleY: 1.12 },
      },
      fx: [{ kind: 'sparkle', count: 6, mode: 'burst' }],
    },
    econGoalMet: {
      faces: { eyes: 'closedHappy', brows: 'neutral', beak: 'laugh' },
      layers: { limbL: { rotate: 20 }, limbR: { rotate: -20 }, cheeks: { scale: 1.12 } },
      fx: [{ kind: 'sparkle', count: 4, mode: 'burst' }],
    },
    vsQueue: {
      faces: { brows: 'neutral', eyes: 'neutral', beak: 'neutral' },
      layers: { limbL: { x: 5, rotate: 22 }, limbR: { x: -5, rotate: -22 } },
      idleLoop: { layer: 'root', keyframes: [{ rotate: -1.5 }, { rotate: 1.5 }], periodMs: 2600 },
    },
    vsMatchFound: {
      faces: { eyes: 'surprised', brows: 'surprised', beak: 'surprised' },
      layers: {
        root: { y: -3, spring: 'pop' },
        faceBack: { scaleY: 1.22 },
        limbL: { rotate: 16 },
        limbR: { rotate: -16 },
      },
      fx: [{ kind: 'shockBurst', count: 1, mode: 'burst' }],
    },
    vsCountdown: {
      faces: { eyes: 'angry', brows: 'angry', beak: 'angry' },
      layers: {
        root: { scaleX: 1.03, scaleY: 0.94 },
        body: { rotate: 2 },
        head: { x: 1, rotate: -2 },
      },
    },
    vsLeading: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug', hands: 'smug', glasses: 'smug' },
      layers: {
        faceBack: { scaleY: 1.08 },
        head: { x: -0.25, y: -0.5, rotate: -5, scaleX: 0.94, scaleY: 0.965 },
        limbR: { opacity: 0 },
      },
    },
    vsTrailing: {
      faces: { eyes: 'nervous', brows: 'nervous', beak: 'nervous' },
      layers: { body: { rotate: 2 }, head: { rotate: -2 } },
    },
    vsVictory: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -6, scale: 1.04, spring: 'pop' },
        limbL: { rotate: 52 },
        limbR: { rotate: -52 },
        faceBack: { rotate: -6, scaleY: 1.3 },
      },
      fx: [
        { kind: 'confetti', count: 10, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      entrance: { squash: 0.9, ms: 110 },
    },
    vsPromotion: {
      faces: { brows: 'neutral', eyes: 'closedContent', beak: 'smile' },
      layers: {
        body: { y: -1, scaleY: 1.04 },
        head: { y: -1, rotate: -5 },
        faceBack: { scaleY: 1.18 },
        limbR: { rotate: -30 },
      },
      fx: [
        { kind: 'sparkle', count: 6, mode: 'burst' },
        { kind: 'confetti', count: 5, mode: 'burst' },
      ],
    },
    vsDemotion: {
      faces: { eyes: 'grumpy', brows: 'grumpy', beak: 'grumpy', hands: 'grumpy' },
      layers: { limbR: { opacity: 0 } },
    },
    memeDeadpan: { faces: { brows: 'flat', eyes: 'dead', beak: 'flat' }, life: 'off' },
    memeSmug: {
      faces: { eyes: 'smug', brows: 'smug', beak: 'smug', hands: 'smug', glasses: 'glint' },
      layers: {
        faceBack: { rotate: -3, scaleY: 1.1 },
        body: { rotate: -1 },
        head: { x: -0.25, y: -0.5, rotate: -6, scaleX: 0.94, scaleY: 0.965 },
        limbR: { opacity: 0 },
      },
    },
    memePanic: {
      faces: { eyes: 'panic', brows: 'panic', beak: 'panic' },
      layers: {
        root: { scaleX: 1.03, scaleY: 0.94 },
        limbL: { y: -4, rotate: 58 },
        limbR: { y: -4, rotate: -58 },
        head: { x: -0.75, y: 0.75, scaleX: 0.94, scaleY: 0.94 },
        faceBack: { opacity: 0 },
      },
      fx: [
        { kind: 'sweat', count: 3, mode: 'burst' },
        { kind: 'speedLines', count: 5, mode: 'burst' },
      ],
      idleLoop: { layer: 'root', keyframes: [{ x: -1 }, { x: 1 }], periodMs: 140 },
    },
    memeSus: {
      faces: { eyes: 'cool', brows: 'cool', beak: 'cool', hands: 'cool', glasses: 'cool' },
      layers: {
        head: { x: 0.75, y: 0, rotate: -8, scaleX: 0.94, scaleY: 0.94 },
        body: { x: 3, y: -2.75, rotate: -1, scaleX: 0.94, scaleY: 0.96 },
        limbR: { opacity: 0 },
        faceBack: { opacity: 0 },
      },
    },
    memeCope: {
      faces: { brows: 'sad', eyes: 'closedHappy', beak: 'smile' },
      layers: { head: { rotate: 2 }, cheeks: { scale: 1.15 } },
      fx: [{ kind: 'sweat', count: 2, mode: 'burst' }],
    },
    memeHype: {
      faces: { brows: 'raised', eyes: 'sparkle', beak: 'grinWide' },
      layers: {
        root: { y: -5, scale: 1.04, spring: 'pop' },
        limbL: { rotate: 54 },
        limbR: { rotate: -54 },
        faceBack: { rotate: -6, scaleY: 1.35 },
      },
      fx: [
        { kind: 'speedLines', count: 6, mode: 'burst' },
        { kind: 'sparkle', count: 5, mode: 'burst' },
      ],
      idleLoop: { layer: 'root', keyframes: [{ y: -5 }, { y: -3.5 }], periodMs: 240 },
    },
    memeExhausted: {
      faces: { eyes: 'sleepy', brows: 'neutral', beak: 'sleepy' },
      layers: {
        root: { scaleY: 0.96 },
        head: { y: 4, rotate: 8 },
        faceBack: { y: 2, rotate: 10, scaleY: 0.8 },
        limbL: { y: 3, rotate: -10 },
        limbR: { y: 3, rotate: 10 },
      },
    },
    memeChefsKiss: {
      faces: { brows: 'raised', eyes: 'closedContent', beak: 'o', glasses: 'glint' },
      layers: { head: { rotate: -5 }, limbR: { x: -7, y: -7, rotate: -46, spring: 'limb' } },
      fx: [{ kind: 'hearts', count: 2, mode: 'burst' }],
    },
    memeSkillIssue: {
      faces: { brows: 'asym', eyes: 'narrow', beak: 'smirk' },
      layers: { head: { rotate: -4 }, limbL: { y: -3, rotate: 36 }, limbR: { y: -3, rotate: -36 } },
    },
    memeUnbothered: {
      faces: { brows: 'flat', eyes: 'lowLids', beak: 'smile', glasses: 'glint' },
      layers: {
        root: { rotate: -3 },
        head: { y: -1, rotate: -8 },
        limbL: { y: -6, rotate: 52 },
        limbR: { y: -6, rotate: -52 },
      },
    },
  },
  fidgets: [
    {
      name: 'adjustGlasses',
      steps: [
        {
          ms: 380,
          pose: {
            layers: {
              glasses: { y: -1.5 },
              head: { rotate: -3 },
              limbR: { x: -4, y: -6, rotate: -30 },
            },
          },
        },
      ],
    },
    {
      name: 'lookAround',
      steps: [
        { ms: 500, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: -8 } } } },
        { ms: 620, pose: { faces: { eyes: 'sideGlance' }, layers: { head: { rotate: 8 } } } },
      ],
    },
    {
      name: 'preen',
      steps: [
        {
          ms: 520,
          pose: {
            faces: { eyes: 'closedContent' },
            layers: { head: { x: -2, y: 2, rotate: 13 }, limbL: { rotate: 22 } },
          },
        },
      ],
    },
    {
      name: 'crestRuffle',
      steps: [
        { ms: 240, pose: { layers: { faceBack: { rotate: -5, scaleY: 1.22 } } } },
        { ms: 180, pose: { layers: { faceBack: { scaleY: 0.94 } } } },
      ],
    },
    {
      name: 'stretch',
      steps: [
        {
          ms: 480,
          pose: {
            faces: { eyes: 'closedContent', beak: 'smile' },
            layers: {
              root: { y: -1.5, scaleY: 1.04 },
              limbL: { rotate: 26 },
              limbR: { rotate: -26 },
            },
          },
        },
      ],
    },
  ],
};
