import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { mapOrEmpty, readJsonInt } from '../../../core/records/json/values';
import { useWatch } from '../../../core/state/react';

/** How many new messages the learner may still send today. */
export const feedbackAllowance = provider(
  'feedbackAllowance',
  reading(() => ({
    path: '/api/feedback/can-submit',
    read: (data) => readJsonInt(mapOrEmpty(data).remaining) ?? 1,
    isFresh: true,
  })),
  { auto: true },
);

/** Null while the server has not told: what this device has kept may be of yesterday. */
export const useFeedbackLeft = (): number | null =>
  useWatch(feedbackAllowance, ({ known }) => (known?.origin === 'network' ? known.value : null));
