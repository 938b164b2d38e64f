import './hideStorage'
import { JsBridgeBase } from '@bridge/JsBridgeBase'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { decryptAsync, encryptAsync } from '@secret/encryption/encryption'
import { batchGetPublicKeys } from '@secret/keys/batchGetKeys'
import { generateRootFingerprintHexAsync } from '@secret/keys/generateRootFingerprintHexAsync'
import { mnemonicToSeedAsync } from '@secret/phrases/bip39'
import { tonMnemonicToKeyPair, tonValidateMnemonic } from '@secret/phrases/tonMnemonic'
import type { WebembedSecretApi } from '@secret/webembed'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { webEmbedReadyMethod, type WebEmbedCall } from './messages'

// The whole code of the hidden page. It has no storage and no network.

const { bytesToHex } = bytesHelpers

const secret: WebembedSecretApi = {
  encryptAsync: async (params) => bytesToHex(await encryptAsync(params)),
  decryptAsync: async (params) => bytesToHex(await decryptAsync(params)),
  batchGetPublicKeys: async (params) => {
    const nodes = await batchGetPublicKeys(params)
    return nodes.map(({ path, parentFingerPrint, extendedKey: { key, chainCode } }) => ({
      path,
      parentFingerPrint: bytesToHex(parentFingerPrint),
      extendedKey: { key: bytesToHex(key), chainCode: bytesToHex(chainCode) },
    }))
  },
  generateRootFingerprintHexAsync,
  mnemonicToSeedAsync: async (params) => bytesToHex(await mnemonicToSeedAsync(params)),
  tonMnemonicToKeyPair: async (words) => {
    const { publicKey, secretKey } = await tonMnemonicToKeyPair(words)
    return { publicKey: bytesToHex(publicKey), secretKey: { ...secretKey } }
  },
  tonValidateMnemonic,
}
const modules: Record<string, object> = { secret }

/** The page has no origin, but its address still tells whose it is. */
const walletOrigin = new URL(location.href).origin

class PageBridge extends JsBridgeBase {
  sendPayload(payload: unknown): void {
    window.parent.postMessage(payload, walletOrigin)
  }
}

const bridge = new PageBridge({
  timeout: 0,
  receiveHandler: async ({ data }) => {
    const { module, method, params } = data as WebEmbedCall
    const functions = Object.hasOwn(modules, module) ? modules[module] : {}
    const run: unknown = Object.hasOwn(functions, method) ? Reflect.get(functions, method) : undefined
    if (typeof run !== 'function') throw new Error(`There is no ${module}.${method}`)
    return run(params)
  },
})
window.addEventListener('message', ({ source, origin, data }: MessageEvent<unknown>) => {
  if (source === window.parent && origin === walletOrigin) bridge.hear(data, { origin })
})

/** The wallet's look and language, which it gives in the address. */
const follow = () => {
  const settings = new URLSearchParams(location.hash.split('?')[1])
  document.documentElement.lang = settings.get('locale') ?? ''
  document.documentElement.style.colorScheme = settings.get('theme') ?? ''
}
window.addEventListener('hashchange', follow)
follow()
bridge.requestSync({ scope: IInjectedProviderNames.$private, data: { method: webEmbedReadyMethod } })
