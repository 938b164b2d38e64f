// Needs curves and word lists. What runs at the start loads it with its first use: `await import('@secret/phrasesAndKeys')`.

export { appCrypto } from './appCrypto'
export { ECDHE } from './crypto/ecdhe'
export { AppCryptoTestEmoji, runAppCryptoTestTask } from './selfTests/runAppCryptoTestTask'

export {
  entropyToMnemonic,
  generateMnemonic,
  mnemonicToEntropy,
  mnemonicToSeed,
  mnemonicToSeedAsync,
  mnemonicToSeedSync,
  validateMnemonic,
} from './phrases/bip39'
export { mnemonicToIcarusKey } from './phrases/mnemonicToIcarusKey'
export {
  mnemonicFromEntropy,
  revealableSeedFromMnemonic,
  revealableSeedFromTonMnemonic,
  tonMnemonicFromEntropy,
} from './phrases/phraseCredentials'
export { mnemonicToRevealableSeed, revealEntropyToMnemonic } from './phrases/revealableSeed'
export {
  tonMnemonicToKeyPair,
  tonMnemonicToKeyPairFn,
  tonValidateMnemonic,
  tonValidateMnemonicFn,
} from './phrases/tonMnemonic'
export type { TonKeyPair } from './phrases/tonMnemonic'
export { tonMnemonicToRevealableSeed, tonRevealEntropyToMnemonic } from './phrases/tonRevealableSeed'

export { batchGetKeys } from './keys/batchGetKeys'
export type { BatchKeysParams, DerivedKeyNode } from './keys/batchGetKeys'
export { batchGetPublicKeys } from './keys/batchGetKeys'
export type { KeyNode } from './keys/derivation'
export { parsePathSegment } from './keys/derivation'
export type { CurveName } from './keys/curves'
export { generateMasterKeyFromSeed } from './keys/generateMasterKeyFromSeed'
export { generateRootFingerprintHexAsync } from './keys/generateRootFingerprintHexAsync'
export { getDeriverByCurveName } from './keys/derivation'
export { CKDPub, uncompressPublicKey } from './keys/publicKeys'
export { ecc, secp256k1 } from './keys/secp256k1'
export { tapTweakHash, tweakPublicKey } from './keys/taproot'
