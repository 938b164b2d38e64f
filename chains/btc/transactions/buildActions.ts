import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { BtcEncodedTx, BtcTxOutput } from '@shared/types/btcEncodedTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'

type Params = {
  encodedTx: BtcEncodedTx
  accountAddress: string
  network: ServerNetwork
  token: TokenInfo | null
}

const isPayment = ({ payload }: BtcTxOutput) => !payload?.isChange && !payload?.opReturn

export const listPayments = ({ outputs }: Pick<BtcEncodedTx, 'outputs'>): BtcTxOutput[] =>
  outputs.filter(isPayment)

/** One for each recipient, so that each is shown with its amount. What returns to the account is no payment. */
export function buildActions({ encodedTx, accountAddress, ...asset }: Params): DecodedTxAction[] {
  const data = encodedTx.outputs.find(({ payload }) => payload?.opReturn)?.payload?.opReturn
  return listPayments(encodedTx).map(({ address, value, payload }) => {
    // Without a recipient of its own, it would seem to go to the next one.
    const to = address || (payload?.script ?? '')
    const send = describeCoinTransfer({ ...asset, from: accountAddress, to, units: value })
    return {
      type: EDecodedTxActionType.ASSET_TRANSFER,
      ...(data && { data }),
      assetTransfer: {
        from: accountAddress,
        to,
        sends: [send],
        receives: [],
        nativeAmount: send.amount,
        nativeAmountValue: value,
      },
    }
  })
}

/** All that moves, coin by coin. By this the account's addresses count as used before a server knows of it. */
export function buildOutputActions({
  encodedTx: { inputs, outputs },
  accountAddress,
  ...asset
}: Params): DecodedTxAction[] {
  const sends = inputs.map(({ address, value }) =>
    describeCoinTransfer({ ...asset, from: address, to: '', units: value }),
  )
  const receives = outputs
    .filter(({ address }) => address)
    .map(({ address, value }) => describeCoinTransfer({ ...asset, from: '', to: address, units: value }))
  const assetTransfer = { from: accountAddress, to: '', sends, receives }
  return [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
}
