/*
 * Turns a flat list of transfers into the asset-transfer action of a decoded transaction, as one
 * account sees it. Every transfer lands in exactly one of two lists, and what goes out in the
 * network's coin is summed from the first. The other parameters pass through unchanged as `sides`.
 */
import { BigNumber } from 'bignumber.js'
import { buildTxActionDirection } from '@chains/display/actions/buildTxActionDirection'
import { sumAmounts } from '@chains/display/actions/sumAmounts'
import { EDecodedTxActionType, EDecodedTxDirection } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { AssetTransferParams } from './AssetTransferParams'

/** Sorts transfers by their direction for one account. */
export function buildAssetTransferAction({
  transfers,
  data,
  accountAddress,
  network,
  ...sides
}: AssetTransferParams & { accountAddress: string; network: ServerNetwork }): DecodedTxAction {
  const isSend = ({ from, to }: DecodedTxTransferInfo) =>
    buildTxActionDirection({ from, to, accountAddress }) === EDecodedTxDirection.OUT
  const sends = transfers.filter(isSend)
  // Whatever isn't OUT lands here, even a payment between two strangers, which would look like a
  // receipt. `isBetweenOthers` tells such a payment apart.
  const receives = transfers.filter((transfer) => !isSend(transfer))
  const nativeAmount = sumAmounts(sends.filter(({ isNative }) => isNative).map(({ amount }) => amount))
  // With 8 decimals, 1.5 coins become "150000000"; digits below the smallest unit are cut off.
  return {
    type: EDecodedTxActionType.ASSET_TRANSFER,
    data,
    assetTransfer: {
      ...sides,
      sends,
      receives,
      nativeAmount,
      // Only shown: a swap provider's fee may have more decimals than the coin.
      nativeAmountValue: toDecimal(nativeAmount).shiftedBy(network.decimals).toFixed(0, BigNumber.ROUND_DOWN),
    },
  }
}
