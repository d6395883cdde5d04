import { both } from '../../../core/text/language';

/** Who runs the server that this build talks to, and where they can be written to: settings of the build. */
const operator: string = import.meta.env.OPERATOR ?? '';
export const supportEmail: string = import.meta.env.SUPPORT_EMAIL ?? '';

/** A build that names nobody still says something true. */
export const operatorName = operator
  ? both(operator, operator)
  : both("the operator of the server you're connected to", 'pengelola server yang kamu pakai');

export const supportAddress = supportEmail
  ? both(supportEmail, supportEmail)
  : both('us on the Feedback page', 'kami lewat halaman Masukan');
