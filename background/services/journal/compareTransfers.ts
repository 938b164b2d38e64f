import { readFields } from '@shared/helpers/readFields'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

type Paid = Pick<AccountHistoryTx, 'decodedTx'>

/** What a transaction pays to whom, as a text that is equal for equal payments. Empty when it pays nobody. */
function describeTransfers({ decodedTx }: Paid): string {
  const { networkId, actions } = decodedTx
  return actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .map(({ to, amount, tokenIdOnNetwork }) =>
      foldEvmCase({ networkId, text: [to, toDecimal(amount).abs().toFixed(), tokenIdOnNetwork].join(' ') }),
    )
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
