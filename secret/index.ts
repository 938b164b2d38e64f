// Secrets leave this folder encoded or encrypted; what is decrypted lives for the length of one call.

export { appCrypto } from './appCrypto'
export { ECDHE } from './crypto/ecdhe'
export { hash160, hash160Sync, sha256, sha512Pro } from './crypto/hash'
export { AppCryptoTestEmoji, runAppCryptoTestTask } from './selfTests/runAppCryptoTestTask'

export { decodePasswordAsync } from './encryption/encryption'
export { decryptAsync } from './encryption/encryption'
export { encryptAsync } from './encryption/encryption'
export { clearDerivedKeys, keepDerivedKeys } from './encryption/keepDerivedKeys'
export {
  decodeSensitiveTextAsync,
  encodeKeyPrefix,
  encodeSensitiveTextAsync,
  ensureSensitiveTextEncoded,
  isEncodedSensitiveText,
} from './encryption/sensitiveText'
export type { EncodedSensitiveText } from './encryption/sensitiveText'
export { decryptStringAsync, encryptStringAsync } from './encryption/encryption'
export { isSealOf, sealText } from './encryption/sealText'
export {
  decryptVerifyString,
  encryptVerifyString,
  fixV4VerifyStringToV5,
  isPasscodeVerifyString,
} from './encryption/verifyString'

export type { EncryptedCredential } from './credentials/credentialText'
export { decryptRevealableSeed, encryptRevealableSeed } from './credentials/hdCredential'
export {
  decryptHyperLiquidAgentCredential,
  encryptHyperLiquidAgentCredential,
} from './credentials/hyperLiquidAgentCredential'
export type { HyperLiquidAgentCredential } from './credentials/hyperLiquidAgentCredential'
export { decryptImportedCredential, encryptImportedCredential } from './credentials/importedCredential'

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
