/*
 * Finds the account id that belongs to the selected network, either straight from the given
 * account or from the indexed account and a derive type. An error in any of the lookups ends as
 * undefined too, so a caller can't tell it from a missing address.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { TokenManagerParams } from '@shared/routes'

/** The account's id on a network; nothing where it has no address. */
export async function findAccountInfoForNetwork({
  selectedNetworkId,
  accountId,
  networkId,
  indexedAccountId,
  deriveType,
  isOthersWallet,
}: Omit<TokenManagerParams, 'walletId'> & { selectedNetworkId: string }): Promise<string | undefined> {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  try {
    if (isOthersWallet) {
      return (await serviceAccount.getAccount({ accountId, networkId: selectedNetworkId })).id
    }
    // The given derive type holds for networkId alone. Another network is asked for its global
    // one, and 'default' steps in where there is none.
    const typeThere =
      selectedNetworkId === networkId
        ? deriveType
        : await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId: selectedNetworkId })
    const account = await serviceAccount.getNetworkAccount({
      indexedAccountId,
      networkId: selectedNetworkId,
      deriveType: typeThere ?? 'default',
    })
    return account.id
  } catch {
    return undefined
  }
}
