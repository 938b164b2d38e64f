/*
 * Tells public keys for many paths at once, and encrypts or decrypts a value with a key of the
 * device. Public keys are derived here from the seed, since each node also needs its chain code
 * and the fingerprint of its parent. Values are ciphered with the private key at the path that the
 * app gives.
 */
import { hash160Sync } from '@secret/index'
import { getDeriverByCurveName, type CurveName } from '@secret/phrasesAndKeys'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { coins, getKeyVersion, writeNode } from '@hardware-sdk/protocol/coins'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { getScriptType } from '@shared/accounts/scriptTypes'
import { DeviceFailure, type DeviceHandlers, type Question } from '../firmware/DeviceSide'
import { cipherValue } from './cipherValue'

const { bytesToHex } = bytesHelpers
const HARDENED = 0x80000000

/**
 * From the names that messages use to those of the derivers. A curve that isn't listed is refused.
 */
const curves: Partial<Record<string, CurveName>> = {
  secp256k1: 'secp256k1',
  nist256p1: 'nistp256',
  ed25519: 'ed25519',
}

/**
 * The first four bytes of the key's hash, read as one big-endian number: 00 00 01 02 gives 258.
 * Keys of 32 bytes, as those of ed25519, get a leading zero so that they are hashed with 33 bytes
 * like compressed keys.
 */
const getFingerprint = (publicKey: Uint8Array): number => {
  const compressed = publicKey.length === 32 ? Uint8Array.of(0, ...publicKey) : publicKey
  return new DataView(hash160Sync(compressed).buffer).getUint32(0)
}

/** As the coin's wallets write it. */
function describeAccountKey(address_n: number[], node: MessageOf<'HDNode'> = {}): Question {
  // The second index of a path names the coin: HARDENED + 0 finds the one whose slip44 is 0. If no
  // coin or no version is found, the plain hex key is shown instead.
  const coin = coins.find(({ slip44 }) => address_n[1] === HARDENED + slip44)
  const version = coin && getKeyVersion(coin, getScriptType(address_n))
  const value = version === undefined ? (node.public_key ?? '') : writeNode(node, version)
  return { kind: 'publicKey', title: coin?.name ?? 'Account', rows: [{ label: 'Public key', value }] }
}

/** Public keys alone are told without a question; those of whole accounts are shown if the app wants it. */
export const keyHandlers: DeviceHandlers = {
  BatchGetPublickeys: async ({ paths = [], ecdsa_curve_name = 'secp256k1', include_node }, device) => {
    const curve = curves[ecdsa_curve_name]
    if (!curve) throw new DeviceFailure('Failure_DataError', `Unknown curve: ${ecdsa_curve_name}`)
    const { seed } = await device.getPhrase()
    const { CKDPriv, N, generateMasterKeyFromSeed } = getDeriverByCurveName(curve)
    const master = generateMasterKeyFromSeed(seed)

    const nodes = paths.map(({ address_n = [] }): MessageOf<'HDNode'> => {
      // The parent is derived apart from the last step because its public key gives the node's
      // fingerprint. An empty path has no last step: it yields the master itself, with fingerprint
      // and child number 0.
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
    // Whole accounts are shown one by one, in the order of the paths, and the answer waits for all
    // of these questions.
    for (const [at, { address_n = [], show_display }] of paths.entries()) {
      if (include_node && show_display) await device.confirm(describeAccountKey(address_n, nodes[at]))
    }
    // The root fingerprint comes from the secp256k1 master even if the keys were asked for on
    // another curve.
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
    // Each direction has its own flag, and the other one is ignored. The question shows the name
    // of the value, not the value itself.
    if (encrypt ? ask_on_encrypt : ask_on_decrypt) {
      const title = encrypt ? 'Encrypt a value' : 'Decrypt a value'
      await device.confirm({ kind: 'setting', title, rows: [{ label: 'Name', value: key }] })
    }
    // The spread hands over the remaining options. The private key and the decoded bytes come
    // after it, so that they replace fields of the same name.
    const changed = await cipherValue({ ...fields, privateKey, value: bytesHelpers.hexToBytes(value) })
    return { type: 'CipheredKeyValue', message: { value: bytesToHex(changed) } }
  },
}
