import { html } from 'hono/html';

import type { AuthProviderId } from '../../src/core/account/auth-callback';
import type { UiLocale } from '../../src/core/models/account';
import { messagesOf, type Thread } from './feedback-threads';
import type { Learner, Mail } from './world';

// The pages of the server itself: what a provider would show, the mails that it
// would send, and the letters of learners.

export const page = (title: string, body: ReturnType<typeof html>, locale: UiLocale = 'en') =>
  html`<!doctype html>
    <html lang="${locale}">
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          font: 1.1rem/1.6 sans-serif;
          margin: 2rem;
        }
        a {
          display: block;
          margin: 1rem 0;
        }
      </style>
      <h1>${title}</h1>
      ${body}
    </html>`;

export const providerPage = (provider: AuthProviderId, grant: string, refuse: string) =>
  page(
    `Sign in with ${provider}`,
    html`<a href="${grant}">Allow</a><a href="${refuse}">Refuse</a>`,
  );

export const mailsPage = (mails: readonly Mail[]) =>
  page(
    'Mails',
    html`<ul>
      ${mails.map(({ to, subject, link }) => html`<li>${to} <a href="${link}">${subject}</a></li>`)}
    </ul>`,
  );

interface Letter {
  readonly learner: Learner;
  readonly thread: Thread;
  /** Whom it reports. */
  readonly reported: Learner | undefined;
}

/** Where whoever runs this server answers learners. Who has written without a name has none here. */
export const feedbackDeskPage = (
  letters: readonly Letter[],
  fromOutside: readonly { readonly message: string }[],
) =>
  page(
    'Feedback',
    html`${fromOutside.map(({ message }) => html`<p><b>Not signed in:</b> ${message}</p>`)}
    ${letters.map(
      ({ learner, thread, reported }) => html`
        <section>
          <h2>${thread.category}, ${thread.anonymous ? 'without a name' : learner.displayName}</h2>
          <p>
            ${thread.reportReason ?? ''} ${reported && `${reported.displayName}, ${reported.email}`}
          </p>
          <p><small>${JSON.stringify(thread.clientContext ?? {})}</small></p>
          ${messagesOf(thread).map(
            ({ authorKind, body }) =>
              html`<p><b>${authorKind === 'admin' ? 'Team' : 'Learner'}:</b> ${body}</p>`,
          )}
          <form method="post" action="/feedback/${learner.id}/${thread.id}">
            <textarea name="body" aria-label="Answer" rows="3" cols="60"></textarea>
            <button>Answer</button>
          </form>
        </section>
      `,
    )}`,
  );
