import { both } from './language';

/** In place of the name of somebody who has left: what they did with others stays. */
export const deletedAccount = both('Deleted account', 'Akun terhapus');
