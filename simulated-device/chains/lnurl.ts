/*
 * Signs in to a service with a key that belongs to its domain. A hashing key and the domain
 * together give the indexes of the linking key, so the same domain leads to the same key again.
 */
import { getLinkingPath, listLinkingIndexes } from '@chains/lightning/core/getLinkingKey'
import { HashKeySigner } from '@chains/lightning/core/HashKeySigner'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { requireText } from './showMessage'

const { bytesToHex, hexToBytes } = bytesHelpers
const curve = 'secp256k1'
/**
 * Hardened index 138. It is a sum because 1 << 31 is negative in JavaScript.
 */
const root = 2 ** 31 + 138

export const lnurlHandlers: DeviceHandlers = {
  LnurlAuth: async ({ domain: given, data = '' }, device) => {
    const { privateKey: hashingKey } = await device.getKey({ address_n: [root, 0], curve })
    const service = { hashingKey, domain: requireText(given) }
    // These indexes depend on the hashing key, so that key must be fetched first.
    const address_n = [root, ...listLinkingIndexes(service)]
    const signer = new HashKeySigner(bytesToHex((await device.getKey({ address_n, curve })).privateKey))
    const rows = [{ label: 'Log in to', value: service.domain }]
    await device.confirm({ kind: 'message', title: 'Lightning', rows })
    return {
      type: 'LnurlAuthResp',
      message: {
        publickey: signer.pkHex,
        path: getLinkingPath(service),
        signature: signer.sign(hexToBytes(data)).toHex('der'),
      },
    }
  },
}
