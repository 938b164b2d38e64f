import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadCosts } from '@kit/components/FeeEditor/loadCosts'
import { priceLike } from '@kit/components/FeeEditor/selectFees'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { UnreadableAnswerError } from '@shared/errors'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { raiseFee } from './raiseFee'
import { readReplacedFee } from './readReplacedFee'

/** What the replacement does, what the pending transaction offers, what it should, and what there is to pay it. */
export async function loadReplacement({
  encodedTx,
  replaceType,
  chosenFee,
  ...entry
}: {
  accountId: string
  networkId: string
  encodedTx: EvmEncodedTx
  replaceType: EReplaceTxType
  /** The pending transaction: its amount and fee are free for the replacement. */
  replacedId: string
  chosenFee?: FeeInfoUnit
}) {
  const { accountId, networkId } = entry
  const unsignedTx = { encodedTx }
  const [{ estimates, balance }, decodedTx] = await Promise.all([
    loadCosts({ ...entry, unsignedTxs: [unsignedTx] }),
    backgroundApiProxy.serviceSend.buildDecodedTx({ accountId, networkId, unsignedTx }),
  ])
  const levels = estimates[0]?.levels ?? []
  const currentFee = levels[1] ?? levels[0]
  if (!currentFee) throw new UnreadableAnswerError('The network names no fee')
  const replacedFee = readReplacedFee({ encodedTx, common: currentFee.common, chosenFee })
  const raisedFee = raiseFee({ replacedFee, currentFee })
  // What moves nothing uses far less than a swap, which its account may not be able to pay a second time.
  const isCancellation = replaceType === EReplaceTxType.Cancel
  const startingFee = isCancellation ? priceLike({ level: currentFee, customFee: raisedFee }) : raisedFee
  return { replacedFee, startingFee, balance, decodedTx }
}
