import { html } from 'hono/html';

import type { UiLocale } from '../../../src/core/models/account';
import { page } from '../../shared/html-pages';
import type { Classroom } from './classroom';

const action = (name: string, label: string) =>
  html`<button name="action" value="${name}">${label}</button>`;

/** What learners see of it. */
const form = {
  en: {
    title: 'Become a Sensei',
    email: 'Email of your account',
    why: 'Why do you want to teach?',
    send: 'Submit application',
  },
  id: {
    title: 'Jadi Sensei',
    email: 'Email akunmu',
    why: 'Kenapa kamu ingin mengajar?',
    send: 'Kirim pengajuan',
  },
};

export const deskPage = (
  locale: UiLocale,
  said: string,
  applications: readonly { readonly email: string; readonly motivation: string }[],
  classes: readonly Classroom[],
) =>
  page(
    form[locale].title,
    html`<p role="status">${said}</p>
      <form method="post">
        <p>
          <label>${form[locale].email} <input type="email" name="email" required /></label>
        </p>
        <p>
          <label
            >${form[locale].why}
            <textarea name="motivation" minlength="20" required></textarea>
          </label>
        </p>
        ${action('apply', form[locale].send)}
      </form>
      <h2 lang="en">The desk of the admins</h2>
      ${applications.map(
        ({ email, motivation }) =>
          html`<form method="post">
            <p>${email}: ${motivation}</p>
            <input type="hidden" name="email" value="${email}" />
            <label>Note <input name="note" /></label>
            ${action('approve', 'Approve')} ${action('reject', 'Reject')}
          </form>`,
      )}
      ${classes.map(
        ({ id, name, code, status }) =>
          html`<form method="post">
            <p>${name}, ${code}</p>
            <input type="hidden" name="classId" value="${id}" />
            ${action('invite', 'Make an invite')}
            ${status === 'active' ? action('archive', 'Archive') : action('reopen', 'Reopen')}
          </form>`,
      )}`,
    locale,
  );
