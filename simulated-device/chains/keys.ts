import { getDeriverByCurveName, hash160Sync, type CurveName } from '@secret/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { DeviceFailure, type DeviceHandlers } from '../firmware/DeviceSide'
import { cipherValue } from './cipherValue'

const { bytesToHex } = bytesHelpers

const curves: Partial<Record<string, CurveName>> = {
  secp256k1: 'secp256k1',
  nist256p1: 'nistp256',
  ed25519: 'ed25519',
}

const getFingerprint = (publicKey: Uint8Array): number => {
  const compressed = publicKey.length === 32 ? Uint8Array.of(0, ...publicKey) : publicKey
  return new DataView(hash160Sync(compressed).buffer).getUint32(0)
}

/** Public keys alone are told without a question. */
export const keyHandlers: DeviceHandlers = {
  BatchGetPublickeys: async ({ paths = [], ecdsa_curve_name = 'secp256k1', include_node }, device) => {
    const curve = curves[ecdsa_curve_name]
    if (!curve) throw new DeviceFailure('Failure_DataError', `Unknown curve: ${ecdsa_curve_name}`)
    const { seed } = await device.getPhrase()
    const { CKDPriv, N, generateMasterKeyFromSeed } = getDeriverByCurveName(curve)
    const master = generateMasterKeyFromSeed(seed)

    const nodes = paths.map(({ address_n = [] }): MessageOf<'HDNode'> => {
      const parent = address_n.slice(0, -1).reduce(CKDPriv, master)
      const child_num = address_n.at(-1)
      const node = N(child_num === undefined ? parent : CKDPriv(parent, child_num))
      return {
        depth: address_n.length,
        fingerprint: child_num === undefined ? 0 : getFingerprint(N(parent).key),
        child_num: child_num ?? 0,
        chain_code: bytesToHex(node.chainCode),
        public_key: bytesToHex(node.key),
      }
    })
    const secp256k1 = getDeriverByCurveName('secp256k1')
    return {
      type: 'EcdsaPublicKeys',
      message: {
        public_keys: nodes.map(({ public_key = '' }) => public_key),
        hd_nodes: include_node ? nodes : [],
        root_fingerprint: getFingerprint(secp256k1.N(secp256k1.generateMasterKeyFromSeed(seed)).key),
      },
    }
  },

  CipherKeyValue: async (fields, device) => {
    const { address_n, key = '', value = '', encrypt = false, ask_on_encrypt, ask_on_decrypt } = fields
    const { privateKey } = await device.getKey({ address_n, curve: 'secp256k1' })
    if (encrypt ? ask_on_encrypt : ask_on_decrypt) {
      const title = encrypt ? 'Encrypt a value' : 'Decrypt a value'
      await device.confirm({ kind: 'setting', title, rows: [{ label: 'Name', value: key }] })
    }
    const changed = await cipherValue({ ...fields, privateKey, value: bytesHelpers.hexToBytes(value) })
    return { type: 'CipheredKeyValue', message: { value: bytesToHex(changed) } }
  },
}
