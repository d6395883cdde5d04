import type { SfxName } from '../../../core/models/senses';
import type { SpeechOutcome } from '../../../core/senses/speech';
import type { LessonBlockName, LessonBlockOf } from '../data/lesson-block';

/** The voice of a lesson. None of its promises ever fails. */
export interface LessonAudioHandle {
  /**
   * Ends when the text has been spoken, or was stopped. Where it cannot be, the learner is told, unless
   * nobody has asked for it.
   */
  readonly speakLessonText: (text: string, isAsked?: boolean) => Promise<SpeechOutcome>;
  /** The same for a recording, by its address. */
  readonly playLessonClip: (source: string, isAsked?: boolean) => Promise<SpeechOutcome>;
  readonly stopSpeaking: () => Promise<void>;
}

/**
 * What the lesson gives to all of its blocks. A step is drawn before it is shown, and anew once it was
 * left.
 */
export interface LessonBlockContext {
  readonly audio: LessonAudioHandle;
  /** What is to be heard begins as soon as it is shown. */
  readonly playsItself: boolean;
  readonly playCue: (cue: SfxName) => void;
  readonly online: boolean;
  /**
   * The exercise at this index is done: the way on becomes the main button of its step. `mustBePassed` says
   * which ones keep the learner there until then.
   */
  readonly onGatePassed: (blockIndex: number) => void;
}

/** What each view of a block is given; it takes what it needs. */
export interface LessonBlockViewProps<Name extends LessonBlockName = LessonBlockName> {
  readonly block: LessonBlockOf<Name>;
  readonly blockIndex: number;
  readonly context: LessonBlockContext;
  /** Counted from 1. */
  readonly stepNumber: number;
  readonly stepCount: number;
}
