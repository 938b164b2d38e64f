/*
 * Derives the device's keys from one seed, along two separate trees. Paths under Solana's coin
 * type use ed25519 and start from the seed each time; other paths descend from one secp256k1 root.
 * Private keys leave through getKey for signing, while exportKey gives out the public part with
 * the root's fingerprint.
 */
import { HDKey } from '@scure/bip32'
import { getDeriverByCurveName, parsePathSegment, type KeyNode } from '@secret/phrasesAndKeys'
import type { HdKey } from '@shared/airGap/hdKey'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'

export type DeviceKey = { privateKey: Uint8Array; publicKey: Uint8Array }

export type DeviceKeys = {
  /** The root's fingerprint. */
  xfp: string
  getKey: (path: string) => DeviceKey
  /** As other devices may know it. */
  exportKey: (path: string, details?: Pick<HdKey, 'note'>) => HdKey
}

/**
 * Padding keeps all eight digits, so 1 becomes 00000001. Without it, comparing fingerprints as
 * text would fail for small numbers.
 */
const writeFingerprint = (fingerprint: number) => fingerprint.toString(16).padStart(8, '0')

/** Solana's keys are of another curve, on which nothing can be derived from a public key. */
const isEdwards = (path: string) => path.startsWith("m/44'/501'")

/** The keys of the wallet that is open on the device. */
export function createDeviceKeys(seed: Uint8Array): DeviceKeys {
  const root = HDKey.fromMasterSeed(seed)
  const edwards = getDeriverByCurveName('ed25519')
  const xfp = writeFingerprint(root.fingerprint)

  // Drops the m and derives privately step by step: m/44'/501'/1'/0' takes four steps from the
  // master key.
  const getEdwardsKey = (path: string): DeviceKey => {
    const steps = path.split('/').slice(1).map(parsePathSegment)
    const master: KeyNode = edwards.generateMasterKeyFromSeed(seed)
    const node = steps.reduce((parent, step) => edwards.CKDPriv(parent, step), master)
    return { privateKey: node.key, publicKey: edwards.N(node).key }
  }
  return {
    xfp,
    getKey: (path) => {
      if (isEdwards(path)) return getEdwardsKey(path)
      const { privateKey, publicKey } = root.derive(path)
      // An HDKey may lack either key by its type, so both are checked before use.
      return { privateKey: checkIsDefined(privateKey), publicKey: checkIsDefined(publicKey) }
    },
    exportKey: (path, details) => {
      const { bytesToHex } = bytesHelpers
      if (isEdwards(path)) {
        return { path, xfp, publicKey: bytesToHex(getEdwardsKey(path).publicKey), ...details }
      }
      const { publicKey, chainCode, parentFingerprint } = root.derive(path)
      // The third part of the path is the coin type: m/84'/1'/0' is marked as testnet, while
      // m/84'/0'/0' gets no such field.
      return {
        path,
        xfp,
        publicKey: bytesToHex(checkIsDefined(publicKey)),
        chainCode: bytesToHex(checkIsDefined(chainCode)),
        parentFingerprint: writeFingerprint(parentFingerprint),
        ...(path.split('/')[2] === "1'" && { isTestnet: true }),
        ...details,
      }
    },
  }
}
