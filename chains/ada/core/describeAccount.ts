import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { ed25519 } from '@noble/curves/ed25519.js'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { getStakeAddress } from '../addresses/readAddress'
import { writeBaseAddress } from '../addresses/writeAddress'
import { derivePublicNode, followPath } from './keyNodes'
import type { PublicNode } from './keyNodes'

/** Below an account's path, by CIP-1852. All of its addresses earn for this one key. */
export const STAKE_PATH = '2/0'

export const writeXpub = ({ point, chainCode }: PublicNode): string =>
  bytesToHex(concatBytes(point.toBytes(), chainCode))

export function readXpub(xpub: string): PublicNode {
  const bytes = hexToBytes(xpub)
  return { point: ed25519.Point.fromBytes(bytes.subarray(0, 32)), chainCode: bytes.slice(32) }
}

/** Gives an account's public keys by relative path. */
export const createKeyReader = (account: PublicNode) => {
  const nodes = new Map<string, PublicNode>()
  const derive = (path: string): PublicNode => {
    const known = nodes.get(path)
    if (known) return known
    const at = path.lastIndexOf('/')
    const parent = at < 0 ? account : derive(path.slice(0, at))
    const node = followPath(parent, path.slice(at + 1), derivePublicNode)
    nodes.set(path, node)
    return node
  }
  return (path: string): Uint8Array => derive(path).point.toBytes()
}

/** Gives an account's addresses by relative path. */
export const createAddressReader = (account: PublicNode) => {
  const readKey = createKeyReader(account)
  return (path: string) => writeBaseAddress({ payment: readKey(path), stake: readKey(STAKE_PATH) })
}

/** What the wallet keeps of an account, whose first address is the one that is shown. */
export function describeAccount(account: PublicNode) {
  const relPath = buildUtxoAddressRelPath()
  const readKey = createKeyReader(account)
  const payment = readKey(relPath)
  const address = writeBaseAddress({ payment, stake: readKey(STAKE_PATH) })
  return {
    address,
    publicKey: bytesToHex(payment),
    xpub: writeXpub(account),
    relPath,
    addresses: { [relPath]: address, [STAKE_PATH]: getStakeAddress(address) ?? '' },
  }
}
