/** The piece of the stroke data that has this character: it lies there with its neighbours in Unicode. */
export const strokePieceOf = (character: string): string =>
  ((character.codePointAt(0) ?? 0) >> 6).toString(16);
