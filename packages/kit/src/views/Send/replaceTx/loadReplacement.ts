import { loadCosts } from '@kit/components/FeeEditor/loadCosts'
import { KelvraLocalError } from '@shared/errors'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { raiseFee } from './raiseFee'
import { readReplacedFee } from './readReplacedFee'

/** What the pending transaction offers, what its replacement should, and what there is to pay it. */
export async function loadReplacement({
  encodedTx,
  ...entry
}: {
  accountId: string
  networkId: string
  encodedTx: EvmEncodedTx
  /** The pending transaction: its amount and fee are free for the replacement. */
  replacedId: string
}) {
  const { estimates, balance } = await loadCosts({ ...entry, unsignedTxs: [{ encodedTx }] })
  const levels = estimates[0]?.levels ?? []
  const currentFee = levels[1] ?? levels[0]
  if (!currentFee) throw new KelvraLocalError('The network names no fee')
  const replacedFee = readReplacedFee({ encodedTx, common: currentFee.common })
  return { replacedFee, startingFee: raiseFee({ replacedFee, currentFee }), balance }
}
