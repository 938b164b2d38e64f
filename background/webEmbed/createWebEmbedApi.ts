import { decodePasswordAsync } from '@secret/encryption/encryption'
import type { WebembedSecretApi } from '@secret/webembed'
import type { WebEmbedCall } from './messages'

/** Passwords are encoded under a key of this run, which the page doesn't have. */
const withPlainPassword = async <Params extends { password: string }>(params: Params) => ({
  ...params,
  password: await decodePasswordAsync({ password: params.password }),
})

/** The hidden page's functions. */
export function createWebEmbedApi(callPage: (call: WebEmbedCall) => Promise<unknown>): {
  secret: WebembedSecretApi
} {
  // What comes is the answer of the same function, by our own page.
  const call = async <Result>(method: keyof WebembedSecretApi, params: unknown) =>
    (await callPage({ module: 'secret', method, params })) as Result
  return {
    secret: {
      encryptAsync: async (params) => call('encryptAsync', await withPlainPassword(params)),
      decryptAsync: async (params) => call('decryptAsync', await withPlainPassword(params)),
      batchGetPublicKeys: async (params) => call('batchGetPublicKeys', await withPlainPassword(params)),
      generateRootFingerprintHexAsync: async (params) =>
        call('generateRootFingerprintHexAsync', await withPlainPassword(params)),
      mnemonicToSeedAsync: (params) => call('mnemonicToSeedAsync', params),
      tonMnemonicToKeyPair: (words) => call('tonMnemonicToKeyPair', words),
      tonValidateMnemonic: (words) => call('tonValidateMnemonic', words),
    },
  }
}
