import { readFields } from '@shared/helpers/readFields'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

type Paid = Pick<AccountHistoryTx, 'decodedTx'>
type AssetTransfer = NonNullable<DecodedTxAction['assetTransfer']>

/**
 * In place of a recipient: a swap is the same if it brings the same, by whichever provider and deposit address. Otherwise
 * one would pass for any other that costs as much.
 */
const describeOrder = ({ to, isInternalSwap, receives }: AssetTransfer): string =>
  isInternalSwap
    ? receives.map((asset) => [asset.networkId, asset.tokenIdOnNetwork, asset.to].join(' ')).join()
    : to

/** What a transaction pays to whom, as a text that is equal for equal payments. Empty when it pays nobody. */
function describeTransfers({ decodedTx }: Paid): string {
  const { networkId, actions } = decodedTx
  return actions
    .flatMap(({ assetTransfer }) =>
      (assetTransfer?.sends ?? []).map(({ to, amount, tokenIdOnNetwork }) =>
        [
          to || (assetTransfer && describeOrder(assetTransfer)),
          toDecimal(amount).abs().toFixed(),
          tokenIdOnNetwork,
        ].join(' '),
      ),
    )
    .map((text) => foldEvmCase({ networkId, text }))
    .toSorted()
    .join()
}

/** The customers of an exchange share its address, and differ in one of these. */
const customerFields = ['memo', 'note', 'destinationTag', 'paymentId']

/** Undefined where it isn't known: the chain's own history doesn't tell it. */
function describeCustomer({ decodedTx: { extraInfo } }: Paid): string | undefined {
  if (extraInfo === undefined) return undefined
  const fields = readFields(extraInfo)
  return JSON.stringify(customerFields.map((name) => String(fields[name] ?? '')))
}

export function compareTransfers(a: Paid, b: Paid): boolean {
  const [customer, other] = [describeCustomer(a), describeCustomer(b)]
  const isSameCustomer = customer === undefined || other === undefined || customer === other
  return isSameCustomer && describeTransfers(a) !== '' && describeTransfers(a) === describeTransfers(b)
}
