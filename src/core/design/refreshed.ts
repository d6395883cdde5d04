/** Bubbles up from a list that has been loaded anew: its page may show more than when the learner came. */
export const refreshed = 'refreshed';
