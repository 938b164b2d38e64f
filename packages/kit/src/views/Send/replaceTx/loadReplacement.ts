import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadCosts } from '@kit/components/FeeEditor/loadCosts'
import { KelvraLocalError } from '@shared/errors'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { raiseFee } from './raiseFee'
import { readReplacedFee } from './readReplacedFee'

/** What the replacement does, what the pending transaction offers, what it should, and what there is to pay it. */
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
  const { accountId, networkId } = entry
  const unsignedTx = { encodedTx }
  const [{ estimates, balance }, decodedTx] = await Promise.all([
    loadCosts({ ...entry, unsignedTxs: [unsignedTx] }),
    backgroundApiProxy.serviceSend.buildDecodedTx({ accountId, networkId, unsignedTx }),
  ])
  const levels = estimates[0]?.levels ?? []
  const currentFee = levels[1] ?? levels[0]
  if (!currentFee) throw new KelvraLocalError('The network names no fee')
  const replacedFee = readReplacedFee({ encodedTx, common: currentFee.common })
  return { replacedFee, startingFee: raiseFee({ replacedFee, currentFee }), balance, decodedTx }
}
