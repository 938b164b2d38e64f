import { EParseTxComponentType, ETransferDirection } from '@shared/enums/txDisplay'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TxDisplay, TxDisplayComponent } from '@shared/types/txDisplay'

type TokenApproval = NonNullable<DecodedTxAction['tokenApprove']>
type ToldAsset = { amount?: string; symbol?: string }
type Payment = Pick<DecodedTxTransferInfo, 'amount' | 'symbol' | 'isNFT'>

export const listAssets = (component: TxDisplayComponent): ToldAsset[] => {
  // What arrives is no payment.
  if ('transferDirection' in component && component.transferDirection === ETransferDirection.In) return []
  switch (component.type) {
    case EParseTxComponentType.Assets:
      return component.assets.flatMap(listAssets)
    case EParseTxComponentType.Token:
      return [{ amount: component.amountParsed, symbol: component.token.info.symbol }]
    case EParseTxComponentType.InternalAssets:
      // An NFT stands there by its name, whatever its symbol.
      return component.isNFT ? [] : [{ amount: component.amountParsed, symbol: component.symbol }]
    default:
      return []
  }
}

const checkIsSameName = (told: ToldAsset, symbol: string): boolean =>
  !symbol || told.symbol?.toLowerCase() === symbol.toLowerCase()

/** Of an NFT, a server can't say which one it is. */
export const checkIsSameAsset = (told: ToldAsset, { amount, symbol, isNFT }: Payment): boolean =>
  !isNFT && toDecimal(told.amount).abs().eq(toDecimal(amount).abs()) && checkIsSameName(told, symbol)

export const checkIsSameApproval = (
  component: TxDisplayComponent,
  { amount, symbol, isInfiniteAmount }: Pick<TokenApproval, 'amount' | 'symbol' | 'isInfiniteAmount'>,
): boolean =>
  component.type === EParseTxComponentType.Approve &&
  checkIsSameName(component.token.info, symbol) &&
  component.isInfiniteAmount === isInfiniteAmount &&
  (isInfiniteAmount || toDecimal(component.amountParsed).eq(toDecimal(amount)))

/**
 * Whether a display tells to whom the transaction pays, or who may take from then on, what and how much. Of coins that go
 * along with a call, it may name those who get them in the end.
 */
export function checkNamesPayments(
  { components }: TxDisplay,
  { actions, owner, to = '', networkId }: Pick<DecodedTx, 'actions' | 'owner' | 'to' | 'networkId'>,
  { isCall = false } = {},
): boolean {
  const payments = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn }) => !isOwn)
  const approvals = actions.flatMap(({ tokenApprove }) => tokenApprove ?? [])
  const called = actions.flatMap(
    ({ functionCall, unknownAction }) => (functionCall ?? unknownAction)?.to ?? [],
  )
  // What goes to somebody else beside the call stays a payment.
  const isPassedOn = ({ to }: DecodedTxTransferInfo) => isCall && (called.length === 0 || called.includes(to))
  const fold = (address: string) => foldAddressCase({ networkId, address })
  try {
    const addresses = components.flatMap((component) =>
      component.type === EParseTxComponentType.Address ? fold(component.address) : [],
    )
    // Of two addresses, the user would take the one with the better label for the recipient.
    const involved = [
      owner,
      to,
      ...called,
      ...payments.flatMap((payment) => [payment.to, payment.tokenIdOnNetwork]),
      ...approvals.flatMap((approval) => [approval.spender, approval.tokenIdOnNetwork]),
    ].map(fold)
    if (!isCall && !addresses.every((address) => involved.includes(address))) return false
    const assets = components.flatMap(listAssets)
    // Of ten equal payments, one alone must not stand for all.
    const checkIsTold = (payment: Payment) =>
      !payment.isNFT &&
      assets.filter((told) => checkIsSameAsset(told, payment)).length >=
        payments.filter((other) => checkIsSameAsset(other, payment)).length
    return (
      payments.length + approvals.length > 0 &&
      payments.every(
        (payment) => (isPassedOn(payment) || addresses.includes(fold(payment.to))) && checkIsTold(payment),
      ) &&
      approvals.every(
        (approval) =>
          addresses.includes(fold(approval.spender)) &&
          components.some((component) => checkIsSameApproval(component, approval)),
      )
    )
  } catch {
    // The server left out a part of a record.
    return false
  }
}
