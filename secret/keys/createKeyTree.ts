/*
 * Resolves derivation paths to private nodes, first deriving whichever ancestors are not yet in a
 * map keyed by full path. Public nodes and parent fingerprints are read off the same map. wipe
 * zeroes the stored private keys in place, so it must come after the last use of them.
 */
import { KelvraLocalError } from '@shared/errors'
import type { KeyNode, PrivateNode } from './createDeriver'
import type { CurveName } from './Curve'
import { getDeriverByCurveName } from './getDeriverByCurveName'
import { getFingerprint } from './getFingerprint'
import { parsePathSegment } from './parsePathSegment'

type TreeNode = PrivateNode & { parent?: TreeNode; fingerprint?: Uint8Array }

/** Derives every node once, however many paths lead through it. */
export function createKeyTree({ curveName, master }: { curveName: CurveName; master: PrivateNode }) {
  const deriver = getDeriverByCurveName(curveName)
  // The spread copies the node but not its bytes, so wipe clears the caller's master key too.
  const nodes = new Map<string, TreeNode>([['m', { ...master }]])

  function getNode(path: string): TreeNode {
    const known = nodes.get(path)
    if (known) return known
    const end = path.lastIndexOf('/')
    if (end < 0) throw new KelvraLocalError('A derivation path begins with "m"')
    // For "m/44'/60'" this resolves "m/44'", which in turn finds "m".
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
