/** Start-up has to make this value: there is no sensible default for it. */
class MissingBootstrapOverride extends Error {
  constructor(readonly providerName: string) {
    super(
      `Provider "${providerName}" was read without its bootstrap override. ` +
        'The start-up makes this value and hands it to the root container. ' +
        'A container of your own, as in a test, has to override it as well.',
    );
  }
}

/** `provider('prefsProvider', mustOverride('prefs'))` */
export const mustOverride = (providerName: string) => (): never => {
  throw new MissingBootstrapOverride(providerName);
};
