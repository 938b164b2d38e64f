import { appSingletons } from '@shared/singletons/appSingletons'
import type { CurveName } from './keys/curves'

/** The hidden page runs these functions as this folder does, away from the screens. Bytes cross as hex. */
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
  batchGetPublicKeys(params: {
    curveName: CurveName
    hdCredential: string
    password: string
    prefix: string
    relPaths: readonly string[]
  }): Promise<{ path: string; parentFingerPrint: string; extendedKey: { key: string; chainCode: string } }[]>
  generateRootFingerprintHexAsync(params: {
    curveName: CurveName
    hdCredential: string
    password: string
  }): Promise<string>
  mnemonicToSeedAsync(params: { mnemonic: string; passphrase?: string }): Promise<string>
  tonMnemonicToKeyPair(
    words: readonly string[],
  ): Promise<{ publicKey: string; secretKey: Record<number, number> }>
  tonValidateMnemonic(words: readonly string[]): Promise<boolean>
}

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    $webembedApiProxy?: { secret: WebembedSecretApi }
  }
}

/** Nothing while there is no such page, or when it failed to start: everything then runs in this process. */
export function getWebembedSecretApi(): WebembedSecretApi | undefined {
  if (Reflect.get(globalThis, '$kelvraAppWebembedApiWebviewInitFailed')) return undefined
  return appSingletons.$webembedApiProxy?.secret
}
