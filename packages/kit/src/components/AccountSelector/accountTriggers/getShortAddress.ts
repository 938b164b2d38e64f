import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Empty for an account that is none of one address, missing where there should be one and isn't. */
export function getShortAddress(account: NetworkAccount | undefined): string | undefined {
  if (!account?.address) return account?.addressDetail.isValid ? '' : undefined
  if (accountHelpers.isAllNetworkMockAddress(account)) return ''
  const address = account.addressDetail.displayAddress || account.address
  return accountHelpers.shortenAddress({ address })
}
