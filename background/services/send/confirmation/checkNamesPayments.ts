import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'

const listAmounts = (component: TxDisplayComponent): string[] => {
  if (component.type === EParseTxComponentType.Assets) return component.assets.flatMap(listAmounts)
  if ('amountParsed' in component && component.amountParsed) return [component.amountParsed]
  return 'amount' in component ? [component.amount] : []
}

/** Whether a display tells to whom the transaction pays, and how much. */
export function checkNamesPayments({ components }: TxDisplay, { actions }: DecodedTx): boolean {
  const addresses = components.flatMap((component) =>
    component.type === EParseTxComponentType.Address ? component.address.toLowerCase() : [],
  )
  const amounts = components.flatMap(listAmounts).map((amount) => toDecimal(amount).abs())
  const payments = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn }) => !isOwn)
  return (
    payments.length > 0 &&
    payments.every(
      ({ to, amount }) =>
        addresses.includes(to.toLowerCase()) && amounts.some((told) => told.eq(toDecimal(amount).abs())),
    )
  )
}
