import { html } from 'hono/html';

import type { Mail } from './world';

// The pages of the server itself: what a provider would show, and the mails that it would send.

export const page = (title: string, body: ReturnType<typeof html>) =>
  html`<!doctype html>
    <html lang="en">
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

export const providerPage = (provider: string, grant: string, refuse: string) =>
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
