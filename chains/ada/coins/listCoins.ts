import { describeCoin } from '../../base/coins/describeCoin'
import { listTakenCoins } from '../../base/coins/listTakenCoins'
import type { SentTxs } from '../../base/coins/listTakenCoins'
import { readEncodedTx } from '../transactions/encodedTx'
import type { AdaCoin } from '../transactions/encodedTx'

/** The change of waiting payments, once a node has taken them: only then can it be spent. */
function listOwnChange({ pendingTxs, payments }: SentTxs): AdaCoin[] {
  return pendingTxs.flatMap(({ id }) => {
    const { signedTx, takenAt } = payments[id] ?? {}
    if (!signedTx || takenAt === undefined) return []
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
  const byId = new Map([...listOwnChange(sent), ...coins].map((coin) => [describeCoin(coin), coin]))
  return Array.from(byId).flatMap(([id, coin]) => (taken.has(id) ? [] : [coin]))
}
