import { DrawIntent } from '../data/draw-repository';

/** What a link to the writing practice asks for. */
interface PracticeRequest {
  /** Each character once, in the order of the link. */
  readonly chars: readonly string[];
  readonly intent: DrawIntent;
}

export const practiceRequestOf = (query: URLSearchParams): PracticeRequest => ({
  chars: [...new Set(query.get('chars'))],
  intent: DrawIntent.fromWire(query.get('intent')) ?? 'custom',
});
