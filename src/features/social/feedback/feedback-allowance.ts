import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { fieldsReader, or } from '../../../core/records/json/readers';
import { mapOrEmpty, readJsonInt } from '../../../core/records/json/values';
import { useWatch } from '../../../core/state/react';

export interface AllowanceReply {
  readonly remaining: number;
}

const replyFields = fieldsReader<AllowanceReply>({ remaining: or(readJsonInt, 1) });

/** How many new messages the learner may still send today. */
export const feedbackAllowance = provider(
  'feedbackAllowance',
  reading(() => ({
    path: '/api/feedback/can-submit',
    read: (data) => replyFields(mapOrEmpty(data)).remaining,
    isFresh: true,
  })),
  { auto: true },
);

/** Null while the server has not told: what this device has kept may be of yesterday. */
export const useFeedbackLeft = (): number | null =>
  useWatch(feedbackAllowance, ({ known }) => (known?.origin === 'network' ? known.value : null));
