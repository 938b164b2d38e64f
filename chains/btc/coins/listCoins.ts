import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { BtcInputForCoinSelect } from '@shared/types/btcEncodedTx'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { describeCoin } from '../../base/coins/describeCoin'
import { listTakenCoins } from '../../base/coins/listTakenCoins'
import type { SentTxs } from '../../base/coins/listTakenCoins'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** The change of waiting payments, once a node has taken them: only then can it be spent. */
function listOwnChange({ pendingTxs, payments }: SentTxs): (ServerUtxo & { address: string })[] {
  return pendingTxs.flatMap(({ id }) => {
    const { signedTx, takenAt } = payments[id] ?? {}
    if (!signedTx || takenAt === undefined) return []
    const { txid, encodedTx } = signedTx
    return readEncodedTx(encodedTx).outputs.flatMap(({ address, value, payload }, vout) =>
      payload?.isChange && payload.bip44Path
        ? [{ txid, vout, value, address, path: payload.bip44Path, confirmations: 0 }]
        : [],
    )
  })
}

/**
 * What an account may spend now. Others' payments to it, also to its addresses for change, count once they are in a
 * block: until then they may vanish, and take with them what spends them.
 */
export function listCoins({
  utxos,
  frozenUtxos,
  sent,
  first,
  encoding,
  dustAmount,
}: {
  utxos: readonly ServerUtxo[]
  frozenUtxos: readonly Pick<ServerUtxo, 'txid' | 'vout'>[]
  sent: SentTxs
  /** The account's first address. Servers that know only that one name no path, and perhaps no address. */
  first: { address: string; path: string }
  encoding: EAddressEncodings
  /** Coins of no more than this stay where they are. */
  dustAmount: bigint
}): BtcInputForCoinSelect[] {
  const ownChange = listOwnChange(sent)
  const ownChangeIds = new Set(ownChange.map(describeCoin))
  const excluded = new Set([...listTakenCoins({ sent }), ...frozenUtxos.map(describeCoin)])
  const isTrusted = (utxo: ServerUtxo) => utxo.confirmations !== 0 || ownChangeIds.has(describeCoin(utxo))
  const byId = new Map([...ownChange, ...utxos.filter(isTrusted)].map((utxo) => [describeCoin(utxo), utxo]))
  return Array.from(byId).flatMap(
    ([id, { txid, vout, value, address = first.address, path, confirmations }]) =>
      excluded.has(id) || BigInt(value) <= dustAmount
        ? []
        : [
            {
              txId: txid,
              vout,
              amount: value,
              address,
              path: path ?? (address === first.address ? first.path : ''),
              encoding,
              ...(confirmations === 0 && { isWaiting: true }),
            },
          ],
  )
}
