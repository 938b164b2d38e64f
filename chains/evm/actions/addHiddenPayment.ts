import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { ActionContext } from './ActionContext'
import { buildNativeTransferAction } from './buildNativeTransferAction'

/** A swap or an earn order tells what it trades. Its transaction may take more coins than that: these are shown, too. */
export async function addHiddenPayment({
  context,
  action,
}: {
  context: ActionContext
  action: DecodedTxAction
}): Promise<DecodedTxAction> {
  const { tx, network } = context
  const { assetTransfer } = action
  const told = toDecimal(assetTransfer?.nativeAmountValue)
  // What a server names as a provider's fee may be no number.
  const hidden = toDecimal(tx.value.toString()).minus(told.isFinite() ? told : 0)
  if (!assetTransfer || !hidden.gt(0)) return action
  const value = BigInt(hidden.toFixed())
  const payment = await buildNativeTransferAction({ ...context, tx: { ...tx, value } })
  return {
    ...action,
    assetTransfer: {
      ...assetTransfer,
      sends: [...assetTransfer.sends, ...(payment.assetTransfer?.sends ?? [])],
      nativeAmount: writeAmount({ units: tx.value, decimals: network.decimals }),
      nativeAmountValue: tx.value.toString(),
    },
  }
}
