import { family } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { readJsonListOf } from '../../../core/records/json/readers';
import type { Scope } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import { feedbackDraft } from './feedback-draft';
import { feedbackRepositoryProvider, threadMessagesPath } from './feedback-repository';
import { readFeedbackMessage, type FeedbackMessage } from './feedback-thread';

/** What the learner and the team have written in one thread, the oldest first. */
export const feedbackThreadControllerProvider = family(
  'feedbackThreadControllerProvider',
  reading((_, threadId: number) => ({
    path: threadMessagesPath(threadId),
    read: (data) => readJsonListOf(data, readFeedbackMessage),
    isFresh: true,
  })),
  { auto: true },
);

/** By this name a reply on its way is known. */
export const sendingReply = (threadId: number) => `feedback:${threadId}`;

export async function sendReply(ref: Scope, threadId: number): Promise<void> {
  const draft = feedbackDraft(String(threadId));
  const sent = ref.control(draft).seal();
  const answer = await runCommand(ref, sendingReply(threadId), {
    send: () => ref.read(feedbackRepositoryProvider).postThreadReply(threadId, sent),
    failed: both("Your reply didn't send. Try again.", 'Balasan belum terkirim. Coba kirim lagi.'),
  });
  if (answer?.is !== 'Ok') return;
  ref.control(draft).clear(sent);
  const conversation = ref.control(feedbackThreadControllerProvider(threadId));
  const { value } = answer;
  if (value) conversation.update((messages) => withMessage(messages, value));
  // The team may have written meanwhile, and an answer on its way may not know of the reply yet.
  void conversation.refresh();
}

const withMessage = (messages: readonly FeedbackMessage[], message: FeedbackMessage) => [
  ...messages.filter(({ id }) => id !== message.id),
  message,
];
