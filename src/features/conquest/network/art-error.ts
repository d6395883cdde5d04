/** A network that is described wrongly. Its authors are told where. */
export class ConquestArtError extends Error {
  override readonly name = 'ConquestArtError';
}
