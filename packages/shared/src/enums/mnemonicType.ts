/**
 * Tells BIP39 recovery phrases from those of TON, which has a scheme of its own.
 */
export enum EMnemonicType {
  BIP39 = 'bip39',
  TON = 'ton',
}
