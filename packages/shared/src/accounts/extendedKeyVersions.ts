import { createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'
import { EAddressEncodings } from '../enums/addressEncodings'
import { IMPL_BCH, IMPL_BTC, IMPL_DOGE, IMPL_LTC, IMPL_NEURAI, IMPL_TBTC } from '../networks/chainImpls'

/** Between the text of an extended key and its bytes. */
export const extendedKeyText = createBase58check(sha256)

/** What an extended key begins with. SLIP-132 lists most of them. */
export type KeyVersions = { public: number; private: number }

const { P2PKH, P2SH_P2WPKH, P2WPKH, P2TR } = EAddressEncodings
const btcKeys: KeyVersions = { public: 0x0488b21e, private: 0x0488ade4 }
const tbtcKeys: KeyVersions = { public: 0x043587cf, private: 0x04358394 }

/** Each kind of account that a chain has. Legacy accounts come first. */
export const extendedKeyVersions = {
  [IMPL_BTC]: {
    [P2PKH]: btcKeys,
    [P2SH_P2WPKH]: { public: 0x049d7cb2, private: 0x049d7878 },
    [P2WPKH]: { public: 0x04b24746, private: 0x04b2430c },
    [P2TR]: btcKeys,
  },
  [IMPL_TBTC]: {
    [P2PKH]: tbtcKeys,
    [P2SH_P2WPKH]: { public: 0x044a5262, private: 0x044a4e28 },
    [P2WPKH]: { public: 0x045f1cf6, private: 0x045f18bc },
    [P2TR]: tbtcKeys,
  },
  [IMPL_LTC]: {
    [P2PKH]: { public: 0x019da462, private: 0x019d9cfe },
    [P2SH_P2WPKH]: { public: 0x01b26ef6, private: 0x01b26792 },
    [P2WPKH]: { public: 0x04b24746, private: 0x04b2430c },
  },
  [IMPL_DOGE]: { [P2PKH]: { public: 0x02facafd, private: 0x02fac398 } },
  [IMPL_BCH]: { [P2PKH]: btcKeys },
  [IMPL_NEURAI]: { [P2PKH]: btcKeys },
} as const satisfies Record<string, Partial<Record<EAddressEncodings, KeyVersions>>>

/** The bytes of an extended key as a text, by BIP-32. */
export function writeExtendedKey({
  version,
  depth,
  parentFingerprint,
  childNumber,
  chainCode,
  key,
}: {
  version: number
  depth: number
  parentFingerprint: number
  childNumber: number
  chainCode: Uint8Array
  /** A private key has 32 bytes. */
  key: Uint8Array
}): string {
  const bytes = new Uint8Array(78)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, version)
  view.setUint8(4, depth)
  view.setUint32(5, parentFingerprint)
  view.setUint32(9, childNumber)
  bytes.set(chainCode, 13)
  bytes.set(key, bytes.length - key.length)
  return extendedKeyText.encode(bytes)
}

/** Writes an extended key with other version bytes, which say what kind of account it opens. */
export function writeKeyVersion({ key, version }: { key: string; version: number }): string {
  const bytes = extendedKeyText.decode(key.trim())
  new DataView(bytes.buffer, bytes.byteOffset).setUint32(0, version)
  return extendedKeyText.encode(bytes)
}

/**
 * How the servers are asked for a taproot account. Its keys look like legacy ones, so a descriptor (BIP-386) tells them
 * apart; with the root's fingerprint it also says where the key stands.
 */
export const buildTaprootDescriptor = ({
  xpub,
  origin,
}: {
  xpub: string
  origin?: { fingerprint: string; path: string }
}): string => (origin ? `tr([${origin.fingerprint}${origin.path.slice(1)}]${xpub}/<0;1>/*)` : `tr(${xpub})`)

/** By the purpose in the account's path. */
const litecoinEncodings: Partial<Record<string, keyof (typeof extendedKeyVersions)[typeof IMPL_LTC]>> = {
  "44'": P2PKH,
  "48'": P2PKH,
  "49'": P2SH_P2WPKH,
  "84'": P2WPKH,
}

/** Writes an extended public key as Litecoin wallets expect it. Nothing for a purpose that Litecoin doesn't have. */
export function convertLtcXpub({ purpose, xpub }: { purpose: string; xpub: string }): string | undefined {
  const encoding = litecoinEncodings[purpose]
  return encoding && writeKeyVersion({ key: xpub, version: extendedKeyVersions[IMPL_LTC][encoding].public })
}
