import type { DBAddress } from '@shared/types/dbAddress'

export type DeletedInfo = { walletId?: string; accountId?: string; indexedAccountId?: string }

/** Whether the address of an agent's user belonged to what was removed. */
export function shouldDeleteCredential({
  addressRecord,
  deletedInfo: { walletId, accountId, indexedAccountId },
}: {
  addressRecord?: DBAddress
  deletedInfo: DeletedInfo
}): boolean {
  if (!addressRecord) return false
  const { wallets } = addressRecord
  if (walletId) return Object.hasOwn(wallets, walletId)
  return Object.values(wallets).some((ownerId) => ownerId === accountId || ownerId === indexedAccountId)
}
