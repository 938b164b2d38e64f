import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { ActionContext } from './ActionContext'
import { buildTransferAction } from './buildTransferAction'

/** The network's own record names its coin when nobody else does: what is paid must always be seen. */
export async function buildNativeTransferAction(context: ActionContext): Promise<DecodedTxAction> {
  const { tx, network, getToken } = context
  const token = await getToken('')
  const { from, to, value } = tx
  return buildTransferAction({
    context,
    transfer: {
      from,
      to,
      amount: writeAmount({ units: value, decimals: network.decimals }),
      tokenIdOnNetwork: token?.address ?? '',
      icon: token?.logoURI ?? network.logoURI,
      name: token?.name ?? network.symbol,
      symbol: token?.symbol ?? network.symbol,
      isNFT: false,
      isNative: true,
    },
  })
}
