import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AccountToken } from '@shared/types/serverToken'

/** The account that sends a token of the list. Where one row stands for several address types, it is the preferred one. */
export async function findSenderOf({
  token: { accountId, networkId },
  indexedAccountId,
}: {
  token: Pick<AccountToken, 'accountId' | 'networkId'>
  indexedAccountId?: string
}): Promise<string | undefined> {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  const { mergeDeriveAssetsEnabled } = await serviceNetwork.getVaultSettings({ networkId })
  if (!accountId || !indexedAccountId || !mergeDeriveAssetsEnabled) return accountId
  const deriveType = await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })
  const preferred = { indexedAccountId, networkId, deriveType: deriveType ?? 'default' }
  // It may not have been created yet.
  const account = await serviceAccount.getNetworkAccount(preferred).catch(() => undefined)
  return account?.id ?? accountId
}
