/*
 * Sends one sealed feedback draft to the repository as a named command, along with a client
 * context built when the call is made. The command name is exported so that a page can watch
 * whether a message is on its way. The answer goes back to the caller, who decides from it what
 * becomes of the draft, since nothing is cleared here.
 */
import { localeControllerProvider } from '../../../core/account/locale';
import type { Sealed } from '../../../core/data/draft';
import { telemetryContextProvider } from '../../../core/data/telemetry/providers';
import { runCommand } from '../../../core/design/overlay/command';
import type { Result } from '../../../core/network/failure';
import type { Scope } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import { buildFeedbackClientContext } from './client-context';
import type { FeedbackDraft } from './feedback-draft';
import { feedbackRepositoryProvider } from './feedback-repository';
import type { FeedbackThread } from './feedback-thread';

/** By this name a message on its way is known. */
export const sendingFeedback = 'feedback:new';

/** Begins a conversation with the team. Null when that is already being done. */
export function postFeedback(
  ref: Scope,
  sent: Sealed<FeedbackDraft>,
  route: string | null,
): Promise<Result<FeedbackThread | null> | null> {
  const { locale } = ref.read(localeControllerProvider);
  const { envelope } = ref.read(telemetryContextProvider);
  // Locale and route come after the spread, so they win over fields of the same name in the
  // envelope.
  const context = buildFeedbackClientContext({ ...envelope, locale, route });
  return runCommand(ref, sendingFeedback, {
    send: () => ref.read(feedbackRepositoryProvider).submitFeedback(sent, context),
    done: both('Your message is in the queue.', 'Pesanmu sudah masuk antrean.'),
    // Just one kind of failure speaks of the limit; the others share the general text.
    failed: ({ is }) => (is === 'rateLimited' ? usedUp : notSent),
  });
}

/**
 * Both texts promise that the writing is still there, which holds as long as callers clear the
 * draft on success alone.
 */
const usedUp = both(
  "Today's limit is used up. Your text is still here.",
  'Jatah hari ini habis. Tulisanmu masih di sini.',
);
const notSent = both(
  'Your text is still here. Check the connection and try again.',
  'Tulisanmu masih di sini. Cek koneksi, lalu kirim lagi.',
);
