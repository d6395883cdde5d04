import type { SfxName } from '../models/senses';

/** A soft mallet on a wooden bar: when (s), its pitch (Hz), how hard, how long it rings (s). */
type Strike = readonly [at: number, pitch: number, force: number, ring: number];

/** From one scale of five notes, so that those which follow each other agree. */
const [e4, g4, d5, g5, a5, b5, d6] = [330, 392, 587, 784, 880, 988, 1175];

const tunes: Readonly<Record<SfxName, readonly Strike[]>> = {
  correct: [
    [0, d5, 0.7, 0.1],
    [0.075, a5, 0.9, 0.13],
  ],
  wrong: [
    [0, g4, 0.8, 0.05],
    [0.11, e4, 0.7, 0.06],
  ],
  streak: [
    [0, d5, 0.6, 0.08],
    [0.06, g5, 0.7, 0.08],
    [0.12, a5, 0.8, 0.09],
    [0.18, d6, 0.9, 0.14],
  ],
  collect: [
    [0, a5, 0.5, 0.04],
    [0.045, d6, 0.9, 0.1],
  ],
  unlock: [
    [0, g4, 0.7, 0.16],
    [0.09, d5, 0.7, 0.16],
    [0.18, g5, 0.8, 0.18],
    [0.27, b5, 0.9, 0.22],
  ],
};

/** The overtones of a bar that was thinned in its middle, as those of a marimba are. */
const overtones = [
  { pitch: 1, force: 1, ring: 1 },
  { pitch: 3.93, force: 0.16, ring: 0.3 },
  { pitch: 9.2, force: 0.05, ring: 0.12 },
];

/** Within this time (s) the mallet meets the wood. Any shorter, and it clicks. */
const attack = 0.003;
const loudest = 0.5;
/** After so many times its ring, a tone is a thousand times softer. */
const silence = 7;

/** Enough for the highest overtone, and half the work of what devices play at. */
export const sampleRate = 24_000;

/** The sound of a cue from its first sample to silence. */
export function samplesOf(cue: SfxName): Float32Array<ArrayBuffer> {
  const tune = tunes[cue];
  const end = Math.max(...tune.map(([at, , , ring]) => at + silence * ring));
  const samples = new Float32Array(Math.ceil(end * sampleRate));
  for (const strike of tune) for (const tone of overtones) addTone(samples, strike, tone);
  const peak = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  return samples.map((value) => (value / peak) * loudest);
}

/** A fading sine. Each sample follows from the two before it, which spares slow phones the sines. */
function addTone(samples: Float32Array, strike: Strike, tone: (typeof overtones)[number]): void {
  const [at, pitch, force, ring] = strike;
  const angle = (2 * Math.PI * pitch * tone.pitch) / sampleRate;
  const fading = Math.exp(-1 / (ring * tone.ring * sampleRate));
  const turn = 2 * fading * Math.cos(angle);
  const loss = fading ** 2;
  const begin = Math.round(at * sampleRate);
  const length = Math.floor(silence * ring * tone.ring * sampleRate);
  let before = 0;
  let now = force * tone.force * fading * Math.sin(angle);
  for (let index = 0; index < length; index++) {
    samples[begin + index]! += before * touch(index / sampleRate);
    const next = turn * now - loss * before;
    before = now;
    now = next;
  }
}

/** How much of the mallet's force has arrived. */
const touch = (time: number) => (time < attack ? (1 - Math.cos((Math.PI * time) / attack)) / 2 : 1);
