import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { BtcEncodedTx, BtcTxOutput } from '@shared/types/btcEncodedTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'

type Params = {
  encodedTx: BtcEncodedTx
  accountAddress: string
  network: ServerNetwork
  token: TokenInfo | null
}

const isPayment = ({ payload }: BtcTxOutput) => !payload?.isChange && !payload?.opReturn

export const listPayments = ({ outputs }: Pick<BtcEncodedTx, 'outputs'>): BtcTxOutput[] =>
  outputs.filter(isPayment)

const createTransfer =
  ({ network, token }: Pick<Params, 'network' | 'token'>) =>
  ({ from, to, value }: { from: string; to: string; value: string }): DecodedTxTransferInfo => ({
    from,
    to,
    amount: writeAmount({ units: value, decimals: network.decimals }),
    tokenIdOnNetwork: token?.address ?? '',
    icon: token?.logoURI ?? network.logoURI,
    name: token?.name ?? network.symbol,
    symbol: token?.symbol ?? network.symbol,
    isNFT: false,
    isNative: true,
  })

/** One for each recipient, so that each is shown with its amount. What returns to the account is no payment. */
export function buildActions({ encodedTx, accountAddress, ...asset }: Params): DecodedTxAction[] {
  const toTransfer = createTransfer(asset)
  const data = encodedTx.outputs.find(({ payload }) => payload?.opReturn)?.payload?.opReturn
  return listPayments(encodedTx).map(({ address: to, value }) => {
    const send = toTransfer({ from: accountAddress, to, value })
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
  const toTransfer = createTransfer(asset)
  const sends = inputs.map(({ address, value }) => toTransfer({ from: address, to: '', value }))
  const receives = outputs
    .filter(({ address }) => address)
    .map(({ address, value }) => toTransfer({ from: '', to: address, value }))
  const assetTransfer = { from: accountAddress, to: '', sends, receives }
  return [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
}
