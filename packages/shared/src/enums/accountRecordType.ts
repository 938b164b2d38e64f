export enum EDBAccountType {
  /** One address and key. */
  SIMPLE = 'simple',
  /** An extended public key, with addresses by relative path. */
  UTXO = 'utxo',
  /** One key with an address for each network. */
  VARIANT = 'variant',
  FAKE = 'FAKE',
}
