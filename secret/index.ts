// Secrets leave this folder encoded or encrypted; what is decrypted lives for the length of one call.

export { hash160, hash160Sync, sha256, sha512Pro } from './crypto/hash'

export { createSyncCipher } from './encryption/createSyncCipher'
export type { SyncCipher } from './encryption/createSyncCipher'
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
