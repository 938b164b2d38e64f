/** What a chain can export of an account. */
export enum ECoreApiExportedSecretKeyType {
  privateKey = 'privateKey',
  publicKey = 'publicKey',
  xpub = 'xpub',
  xprvt = 'xprvt',
  mnemonic = 'mnemonic',
}
