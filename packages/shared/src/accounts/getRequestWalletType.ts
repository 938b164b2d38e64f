/*
 * Sorts a wallet into one of the types sent with requests, by running its id through a table of
 * checks. The wallet's own id is tried first, then the one that the account's id begins with.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ERequestWalletTypeEnum } from '@shared/enums/requestWalletType'

const { HD, PRIVATE_KEY, WATCHED_ONLY, THIRD_PARTY, HW, HW_QRCODE, URL, UNKNOWN } = ERequestWalletTypeEnum

const walletTypes = [
  [accountHelpers.isHdWallet, HD],
  [accountHelpers.isImportedWallet, PRIVATE_KEY],
  [accountHelpers.isWatchingWallet, WATCHED_ONLY],
  [accountHelpers.isExternalWallet, THIRD_PARTY],
  [accountHelpers.isHwWallet, HW],
  [accountHelpers.isQrWallet, HW_QRCODE],
] as const

const findType = (walletId: string | undefined) => walletTypes.find(([isKind]) => isKind({ walletId }))?.[1]

/** What requests to our servers say about the wallet that they are made for. */
export function getRequestWalletType({
  walletId,
  accountId,
}: {
  /** Counts before the account. */
  walletId?: string
  accountId?: string
}): ERequestWalletTypeEnum {
  const type = findType(walletId)
  if (type) return type
  // Must come before the next lookup: this account's id begins with the watching wallet's, so it
  // would count as WATCHED_ONLY.
  if (accountHelpers.isUrlAccountFn({ accountId })) return URL
  return findType(accountHelpers.getWalletIdFromAccountId({ accountId })) ?? UNKNOWN
}
