/** The width of a drawn bracket, and how high each of its rounds is. */
export const width = 368;
export const step = 28;

/** The way of the winner above all rounds. */
export const crown = 10;

/** Where a player, or the winner of a pairing, stands among so many. */
export const middleOf = (index: number, count: number): number => ((index + 0.5) * width) / count;
