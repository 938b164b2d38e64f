import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'

/** The extended public key that server requests carry beside the address, where the account has one. */
export async function getAccountXpub({
  backgroundApi: { serviceAccount },
  accountId,
  networkId,
  dbAccount,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  dbAccount?: DBAccount
}): Promise<string | undefined> {
  if (networkHelpers.isAllNetwork({ networkId })) return undefined
  const vault = await vaultFactory.getVault({ networkId, accountId })
  return vault.getXpubFromAccount(
    dbAccount?.id === accountId ? dbAccount : await serviceAccount.getDBAccount({ accountId }),
  )
}
