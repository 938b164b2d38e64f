import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'

type ToldAsset = { amount?: string; symbol?: string }

const listAssets = (component: TxDisplayComponent): ToldAsset[] => {
  switch (component.type) {
    case EParseTxComponentType.Assets:
      return component.assets.flatMap(listAssets)
    case EParseTxComponentType.Token:
      return [{ amount: component.amountParsed, symbol: component.token.info.symbol }]
    case EParseTxComponentType.InternalAssets:
      return [{ amount: component.amountParsed, symbol: component.symbol }]
    case EParseTxComponentType.NFT:
      return [{ amount: component.amount }]
    default:
      return []
  }
}

const checkIsSameAsset = (told: ToldAsset, { amount, symbol, isNFT }: DecodedTxTransferInfo): boolean =>
  toDecimal(told.amount).abs().eq(toDecimal(amount).abs()) &&
  (isNFT || !symbol || told.symbol?.toLowerCase() === symbol.toLowerCase())

/** Whether a display tells to whom the transaction pays, what and how much. */
export function checkNamesPayments({ components }: TxDisplay, { actions }: DecodedTx): boolean {
  const payments = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn }) => !isOwn)
  try {
    const addresses = components.flatMap((component) =>
      component.type === EParseTxComponentType.Address ? component.address.toLowerCase() : [],
    )
    const assets = components.flatMap(listAssets)
    return (
      payments.length > 0 &&
      payments.every(
        (payment) =>
          addresses.includes(payment.to.toLowerCase()) &&
          assets.some((told) => checkIsSameAsset(told, payment)),
      )
    )
  } catch {
    // The server left out a part of a record.
    return false
  }
}
