import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { EncryptedCredential } from '../credentials/credentialText'
import { decryptRevealableSeed } from '../credentials/hdCredential'
import { hash160Sync } from '../crypto/hash'
import { curves } from './curves'
import type { Curve, CurveName } from './curves'

/** Indexes from here on are hardened. */
const HARDENED_OFFSET = 2 ** 31

/** "44'" is hardened, "0" is not. Anything but a whole number would lead to some other key, and is refused. */
export function parsePathSegment(segment: string): number {
  const [, digits = '', apostrophe] = /^(0|[1-9]\d*)('?)$/.exec(segment) ?? []
  const index = digits === '' ? Number.NaN : Number(digits)
  if (!(index < HARDENED_OFFSET)) throw new KelvraLocalError(`Invalid path segment: "${segment}"`)
  return apostrophe ? index + HARDENED_OFFSET : index
}

export type KeyNode = { key: Uint8Array; chainCode: Uint8Array }

/** A private node remembers its public key, which all its ordinary children need. */
export type PrivateNode = KeyNode & { publicKey?: Uint8Array }

export type Deriver = {
  generateMasterKeyFromSeed(seed: Uint8Array): PrivateNode
  generateMasterKeyFromSeedAsync(seed: Uint8Array): Promise<PrivateNode>
  /** The private child. */
  CKDPriv(node: PrivateNode, index: number): PrivateNode
  /** The public child of a public node. */
  CKDPub(node: KeyNode, index: number): KeyNode
  /** The public node of a private one. */
  N(node: PrivateNode): KeyNode
}

/** Hierarchical keys of one curve, after BIP32 and SLIP-0010. */
function createDeriver(curve: Curve): Deriver {
  function getPublicKey(node: PrivateNode): Uint8Array {
    node.publicKey ??= curve.publicFromPrivate(node.key)
    return node.publicKey
  }

  function generateMasterKeyFromSeed(seed: Uint8Array): PrivateNode {
    const seedKey = bytesHelpers.utf8ToBytes(curve.seedKey)
    let digest = hmac(sha512, seedKey, seed)
    while (!curve.isPrivateKey(digest.subarray(0, 32))) digest = hmac(sha512, seedKey, digest)
    const node = { key: digest.slice(0, 32), chainCode: digest.slice(32) }
    digest.fill(0)
    return node
  }

  return {
    generateMasterKeyFromSeed,
    generateMasterKeyFromSeedAsync: async (seed) => generateMasterKeyFromSeed(seed),

    CKDPriv(node, index) {
      const isHardened = index >= HARDENED_OFFSET
      if (!isHardened && curve.isHardenedOnly) throw new KelvraLocalError('This curve has hardened keys only')
      const parent = isHardened ? [Uint8Array.of(0), node.key] : [getPublicKey(node)]
      const add = (tweak: Uint8Array) => curve.addToPrivateKey(node.key, tweak)
      return deriveChild({ chainCode: node.chainCode, parent, index, add })
    },

    CKDPub(node, index) {
      if (index >= HARDENED_OFFSET || curve.isHardenedOnly) {
        throw new KelvraLocalError('Hardened keys have no public derivation')
      }
      const add = (tweak: Uint8Array) => curve.addToPublicKey(node.key, tweak)
      return deriveChild({ chainCode: node.chainCode, parent: [node.key], index, add })
    },

    N: (node) => ({ key: getPublicKey(node), chainCode: node.chainCode }),
  }
}

type ChildParams = {
  chainCode: Uint8Array
  parent: Uint8Array[]
  index: number
  add: (tweak: Uint8Array) => Uint8Array | undefined
}

/** Tries until the sum is a key: nearly always the first one is. */
function deriveChild({ chainCode, parent, index, add }: ChildParams): KeyNode {
  if (!Number.isInteger(index) || index < 0 || index >= 2 * HARDENED_OFFSET) {
    throw new KelvraLocalError(`Invalid child index: ${index}`)
  }
  const indexBytes = new Uint8Array(4)
  new DataView(indexBytes.buffer).setUint32(0, index)
  let input = concatBytes(...parent, indexBytes)
  for (;;) {
    const digest = hmac(sha512, chainCode, input)
    input.fill(0)
    const tweak = digest.subarray(0, 32)
    const key = add(tweak)
    tweak.fill(0)
    if (key) return { key, chainCode: digest.slice(32) }
    input = concatBytes(Uint8Array.of(1), digest.subarray(32), indexBytes)
  }
}

const derivers: Record<CurveName, Deriver> = {
  secp256k1: createDeriver(curves.secp256k1),
  nistp256: createDeriver(curves.nistp256),
  ed25519: createDeriver(curves.ed25519),
}

export const getDeriverByCurveName = (curveName: CurveName): Deriver => derivers[curveName]

/** The first four bytes of HASH160 tell a node's children where they come from. */
export const getFingerprint = (curveName: CurveName, publicKey: Uint8Array): Uint8Array =>
  hash160Sync(curves[curveName].serializePublicKey(publicKey)).slice(0, 4)

export type HdKeyParams = {
  curveName: CurveName
  hdCredential: EncryptedCredential
  password: string
}

/** The root of an HD wallet's keys. Callers wipe its key when they are done. */
export async function deriveMasterNode({
  curveName,
  hdCredential,
  password,
}: HdKeyParams): Promise<PrivateNode> {
  const rs = await decryptRevealableSeed({ rs: hdCredential, password })
  const seed = bytesHelpers.hexToBytes(rs.seed)
  const node = await getDeriverByCurveName(curveName).generateMasterKeyFromSeedAsync(seed)
  seed.fill(0)
  return node
}

type TreeNode = PrivateNode & { parent?: TreeNode; fingerprint?: Uint8Array }

/** Derives every node once, however many paths lead through it. */
export function createKeyTree({ curveName, master }: { curveName: CurveName; master: PrivateNode }) {
  const deriver = getDeriverByCurveName(curveName)
  const nodes = new Map<string, TreeNode>([['m', { ...master }]])

  function getNode(path: string): TreeNode {
    const known = nodes.get(path)
    if (known) return known
    const end = path.lastIndexOf('/')
    if (end < 0) throw new KelvraLocalError('A derivation path begins with "m"')
    const parent = getNode(path.slice(0, end))
    const node = { ...deriver.CKDPriv(parent, parsePathSegment(path.slice(end + 1))), parent }
    nodes.set(path, node)
    return node
  }

  return {
    getNode,
    getPublicNode: (path: string): KeyNode => deriver.N(getNode(path)),

    /** Of the node above. The root has none. */
    getParentFingerPrint(path: string): Uint8Array {
      const { parent } = getNode(path)
      if (!parent) return new Uint8Array()
      parent.fingerprint ??= getFingerprint(curveName, deriver.N(parent).key)
      return parent.fingerprint
    },

    wipe(): void {
      for (const node of nodes.values()) node.key.fill(0)
    },
  }
}
