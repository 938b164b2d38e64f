import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TxObstacle } from '../../base/types'
import type { EncodedTxAda } from '../transactions/encodedTx'

/** The outputs of a transaction in a block. Nothing while there is none. */
export type FetchOutputs = (txid: string) => Promise<Record<string, unknown>[] | undefined>

const readAmount = ({ amount }: Record<string, unknown>) =>
  Array.isArray(amount) ? amount.filter(isPlainObject).find(({ unit }) => unit === 'lovelace')?.quantity : ''

/** What another transaction in a block has made of a payment's coins. Nothing while they are still there. */
export async function findObstacle({
  txid,
  encodedTx: { inputs, outputs },
  endedTxs,
  fetchOutputs,
}: {
  txid: string
  encodedTx: EncodedTxAda
  /** Of this device. Their change will never exist. */
  endedTxs: readonly AccountHistoryTx[]
  fetchOutputs: FetchOutputs
}): Promise<TxObstacle | undefined> {
  const endedTx = endedTxs.find(
    ({ decodedTx }) =>
      decodedTx.status === EDecodedTxStatus.Dropped && inputs.some((input) => input.txid === decodedTx.txid),
  )
  if (endedTx) {
    const winner = endedTx.replacedBy?.txid
    return winner ? { by: { txid: winner, isSamePayment: false } } : {}
  }

  for (const input of inputs) {
    const sources = await fetchOutputs(input.txid)
    const spender = sources?.find(({ output_index: vout }) => vout === input.vout)?.consumed_by_tx
    if (typeof spender !== 'string') continue
    if (spender === txid) return undefined
    const rivals = (await fetchOutputs(spender)) ?? []
    const isSamePayment = outputs
      .filter(({ isChange }) => !isChange)
      .every(({ address, amount }) =>
        rivals.some((rival) => rival.address === address && readAmount(rival) === amount),
      )
    return { by: { txid: spender, isSamePayment } }
  }
  return undefined
}
