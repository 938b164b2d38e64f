import { networkHelpers } from '@shared/networks/networkHelpers'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { AllNetworkHistoryExtraItem } from '../types'

type AccountData = { accountId: string; networkId: string; accountAddress: string; xpub?: string }

/** Of the accounts behind an all-networks account, the one that an entry belongs to. */
export function fixOnChainHistoryAccountData({
  onChainHistoryTx,
  allNetworkHistoryExtraItems = [],
  ...account
}: AccountData & {
  onChainHistoryTx: Pick<OnChainHistoryTx, 'key' | 'networkId'>
  allNetworkHistoryExtraItems?: AllNetworkHistoryExtraItem[]
}): AccountData {
  if (!networkHelpers.isAllNetwork(account)) return account
  const [, owner] = onChainHistoryTx.key.split('_')
  const fitting = allNetworkHistoryExtraItems.filter(
    ({ networkId, accountXpub }) =>
      networkId === onChainHistoryTx.networkId && (!accountXpub || accountXpub === owner),
  )
  // The server may write an address in another form.
  const found = fitting.find(({ accountAddress }) => accountAddress === owner) ?? fitting[0]
  if (!found) return account
  const { accountId, networkId, accountAddress, accountXpub: xpub } = found
  return { accountId, networkId, accountAddress, xpub }
}
