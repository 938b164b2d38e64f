import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type { TxDisplayComponent } from '@shared/types/txDisplay'

// Exchanges ask for these under any of the three names.
export const memoLabel = 'Memo/Tag/Note'

/** What a recipient is told: exchanges know by it whose money it is. */
export const buildMemoComponent = ({
  memo: value,
  to,
}: {
  memo: string
  /** Where others are paid, too. */
  to?: string
}): TxDisplayComponent => ({
  type: EParseTxComponentType.Default,
  label: to ? `${memoLabel} (${accountHelpers.shortenAddress({ address: to })})` : memoLabel,
  value,
})
