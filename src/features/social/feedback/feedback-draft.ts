import { draft } from '../../../core/data/draft';
import { isTrue, textOrNull } from '../../../core/records/json/values';
import { FeedbackCategory } from './feedback-thread';

export interface FeedbackDraft {
  readonly category: FeedbackCategory | null;
  readonly text: string;
  readonly anonymous: boolean;
}

/** By the id of the thread that is answered; empty for a new one. */
export const feedbackDraft = draft(
  'feedbackDraft',
  ({ category, text, anonymous }): FeedbackDraft => ({
    category: FeedbackCategory.members.find((one) => one === category) ?? null,
    text: textOrNull(text) ?? '',
    anonymous: isTrue(anonymous),
  }),
);
