/** Where the application stands on this machine, also as a page on a phone. No website may read along. */
export const ownAddress = /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/;
