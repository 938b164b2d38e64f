import { accountHelpers } from '@shared/accounts/accountHelpers'

/** The wallets of one seed share an account's key, as far as their fingerprint is known. */
export function buildApprovalRevokeSuggestionKey({
  accountId,
  indexedAccountId = '',
  xfp,
}: {
  accountId: string
  indexedAccountId?: string
  xfp?: string
}): string {
  if (accountHelpers.isOthersAccount({ accountId })) return accountId
  const { walletId, index } = accountHelpers.parseIndexedAccountId({ indexedAccountId })
  return xfp && index !== undefined ? `${xfp}_${index}` : `${walletId}_${indexedAccountId}`
}
