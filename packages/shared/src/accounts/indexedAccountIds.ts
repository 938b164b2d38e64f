import { SEPERATOR } from '@shared/constants/idSeparator'
import { COINTYPE_ALLNETWORKS } from '@shared/networks/coinTypes'
import { getWalletIdFromAccountId } from './walletKinds'

export const buildIndexedAccountId = ({ walletId, index }: { walletId: string; index: number }): string =>
  `${walletId}${SEPERATOR}${index}`

/** An id that isn't one of an indexed account has no index. */
export function parseIndexedAccountId({ indexedAccountId }: { indexedAccountId: string }): {
  walletId: string
  index?: number
} {
  const [walletId = '', index = ''] = indexedAccountId.split(SEPERATOR)
  return /^\d+$/.test(index) ? { walletId, index: Number(index) } : { walletId }
}

/** Whether the account only stands for those of one indexed account on all networks. */
export const isAllNetworkMockAccount = ({ accountId = '' }: { accountId?: string }): boolean =>
  accountId.split(SEPERATOR)[1]?.startsWith(`${COINTYPE_ALLNETWORKS}/`) ?? false

/** Reads the index at the end of an all-networks account's id. */
export const buildAllNetworkIndexedAccountIdFromAccountId = ({ accountId }: { accountId: string }): string =>
  buildIndexedAccountId({
    walletId: getWalletIdFromAccountId({ accountId }),
    index: Number.parseInt(accountId.slice(accountId.lastIndexOf('/') + 1), 10),
  })
