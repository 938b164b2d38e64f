/*
 * Describes, in types alone, the key and phrase functions that can be called across to the hidden
 * page. Each returns a promise, since the answer comes from another context.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import type { CurveName } from './keys/Curve'

type PublicKeysQuery = {
  curveName: CurveName
  hdCredential: string
  password: string
  prefix: string
  relPaths: string[]
}

/** The hidden page runs the same functions away from the screens. Bytes cross as hex. */
export type WebembedSecretApi = {
  encryptAsync(params: {
    password: string
    data: string
    allowRawPassword?: boolean
    customIv?: string
    customSalt?: string
    iterations?: number
  }): Promise<string>
  decryptAsync(params: {
    password: string
    data: string
    allowRawPassword?: boolean
    ignoreLogger?: boolean
    iterations?: number
  }): Promise<string>
  batchGetPublicKeys(
    params: PublicKeysQuery,
  ): Promise<{ path: string; parentFingerPrint: string; extendedKey: { key: string; chainCode: string } }[]>
  generateRootFingerprintHexAsync(params: {
    curveName: CurveName
    hdCredential: string
    password: string
  }): Promise<string>
  mnemonicToSeedAsync(params: { mnemonic: string; passphrase?: string }): Promise<string>
  /**
   * The secret key doesn't cross as hex: it is an object from index to byte value, the shape that
   * a `Uint8Array` takes in JSON, so the receiver has to rebuild the bytes.
   */
  tonMnemonicToKeyPair(words: string[]): Promise<{ publicKey: string; secretKey: Record<number, number> }>
  tonValidateMnemonic(words: string[]): Promise<boolean>
}
