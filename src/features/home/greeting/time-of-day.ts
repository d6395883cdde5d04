import type { MascotState } from '../../../core/models/mascot';

export interface TimeOfDayGreeting {
  readonly words: string;
  readonly state: MascotState;
}

const morning: TimeOfDayGreeting = { words: 'おはよう', state: 'greetMorning' };
const afternoon: TimeOfDayGreeting = { words: 'こんにちは', state: 'greetAfternoon' };
const evening: TimeOfDayGreeting = { words: 'こんばんは', state: 'greetEvening' };
const night: TimeOfDayGreeting = { words: 'おやすみ', state: 'ambientSleep' };

/** By the hour where the learner is. */
export function greetingAt(hour: number): TimeOfDayGreeting {
  if (hour < 5 || hour >= 22) return night;
  if (hour < 11) return morning;
  return hour < 17 ? afternoon : evening;
}
