import { html } from 'hono/html';

import { page } from '../pages';
import type { Classroom } from './classroom';

const action = (name: string, label: string) =>
  html`<button name="action" value="${name}">${label}</button>`;

export const deskPage = (
  said: string,
  applications: readonly { readonly email: string; readonly motivation: string }[],
  classes: readonly Classroom[],
) =>
  page(
    'Become a Sensei',
    html`<p role="status">${said}</p>
      <form method="post">
        <p>
          <label>Email of your account <input type="email" name="email" required /></label>
        </p>
        <p>
          <label>Why do you want to teach? <textarea name="motivation" required></textarea></label>
        </p>
        ${action('apply', 'Apply')}
      </form>
      <h2>The desk of the admins</h2>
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
  );
