import { describeCoin } from '../../base/coins/describeCoin'
import { listTakenCoins } from '../../base/coins/listTakenCoins'
import type { SentTxs } from '../../base/coins/listTakenCoins'
import { isSameScript, toCoin } from '../transactions/ckbTx'
import type { CkbCell, CkbScript } from '../transactions/ckbTx'
import { readEncodedTx } from '../transactions/encodedTx'

/** The change of waiting payments, once a node has taken them: only then can it be spent. */
function listOwnChange({ sent: { pendingTxs, payments }, lock }: { sent: SentTxs; lock: CkbScript }) {
  return pendingTxs.flatMap(({ id }): CkbCell[] => {
    const { signedTx, takenAt } = payments[id] ?? {}
    if (!signedTx || takenAt === undefined) return []
    const { outputs, outputsData } = readEncodedTx(signedTx.encodedTx).tx
    return outputs.flatMap((cellOutput, at) => {
      const outPoint = { txHash: signedTx.txid, index: `0x${at.toString(16)}` }
      return isSameScript(cellOutput.lock, lock)
        ? [{ outPoint, cellOutput, data: outputsData[at] ?? '0x' }]
        : []
    })
  })
}

/** What an account may spend now: neither what its payments have taken, nor what they are still to bring. */
export function listFreeCells({
  cells,
  sent,
  lock,
}: {
  /** Those in blocks. */
  cells: readonly CkbCell[]
  sent: SentTxs
  lock: CkbScript
}): CkbCell[] {
  const taken = listTakenCoins({ sent })
  const nameOf = ({ outPoint }: CkbCell) => describeCoin(toCoin(outPoint))
  const byName = new Map([...listOwnChange({ sent, lock }), ...cells].map((cell) => [nameOf(cell), cell]))
  return Array.from(byName).flatMap(([name, cell]) => (taken.has(name) ? [] : [cell]))
}
