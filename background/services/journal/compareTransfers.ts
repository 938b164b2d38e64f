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

export const compareTransfers = (a: Paid, b: Paid): boolean =>
  describeTransfers(a) !== '' && describeTransfers(a) === describeTransfers(b)
