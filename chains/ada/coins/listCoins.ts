import { describeCoin } from '../../base/coins/describeCoin'
import { listTakenCoins } from '../../base/coins/listTakenCoins'
import type { SentTxs } from '../../base/coins/listTakenCoins'
import { readEncodedTx } from '../transactions/encodedTx'
import type { AdaCoin } from '../transactions/encodedTx'

/** What waiting payments bring back. Nodes don't list it before it is in a block. */
export function listWaitingChange({ pendingTxs, payments }: SentTxs): AdaCoin[] {
  return pendingTxs.flatMap(({ id }) => {
    const { signedTx } = payments[id] ?? {}
    if (!signedTx) return []
    const { outputs, changeAddress } = readEncodedTx(signedTx.encodedTx)
    const { path } = changeAddress.addressParameters
    return outputs.flatMap(({ isChange, ...output }, vout) =>
      isChange ? [{ ...output, txid: signedTx.txid, vout, path, isWaiting: true }] : [],
    )
  })
}

/** What an account may spend now: neither what its payments have taken, nor what they are still to bring. */
export function listCoins({ coins, sent }: { coins: readonly AdaCoin[]; sent: SentTxs }): AdaCoin[] {
  const taken = listTakenCoins({ sent })
  // Change can be spent once a node has taken the payment.
  const pendingTxs = sent.pendingTxs.filter(({ id }) => sent.payments[id]?.takenAt !== undefined)
  const change = listWaitingChange({ ...sent, pendingTxs })
  const byId = new Map([...change, ...coins].map((coin) => [describeCoin(coin), coin]))
  return Array.from(byId).flatMap(([id, coin]) => (taken.has(id) ? [] : [coin]))
}
