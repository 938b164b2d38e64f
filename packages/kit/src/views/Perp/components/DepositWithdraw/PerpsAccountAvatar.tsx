/*
 * Loads the wallet and the name behind a trading account and draws them as an avatar with a label.
 * Nothing is drawn until the lookup has finished.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText, XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import type { SelectedPerpsAccount } from './SelectedPerpsAccount'

function usePerpsAccountResult({ accountId, indexedAccountId }: SelectedPerpsAccount) {
  return usePromiseResult(async () => {
    const { serviceAccount } = backgroundApiProxy
    // Decides which record carries the name: such an account is looked up itself, any other
    // through its indexed account.
    const isOther = accountHelpers.isOthersAccount({ accountId })
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    // The three lookups run together, and one that fails fails them all. If the account is not of
    // the first kind and has no indexed id, only the wallet is loaded and the label stays empty.
    const [wallet, account, indexedAccount] = await Promise.all([
      serviceAccount.getWalletSafe({ walletId }),
      isOther ? serviceAccount.getAccount({ accountId, networkId: PERPS_NETWORK_ID }) : undefined,
      !isOther && indexedAccountId ? serviceAccount.getIndexedAccount({ id: indexedAccountId }) : undefined,
    ])
    return { wallet, account, indexedAccount }
  }, [accountId, indexedAccountId]).result
}

/** Whose trading account it is. */
export function PerpsAccountAvatar({ selectedAccount }: { selectedAccount: SelectedPerpsAccount }) {
  const found = usePerpsAccountResult(selectedAccount)
  if (!found) return null
  const { wallet, account, indexedAccount } = found
  return (
    <XStack alignItems="center" gap="$2">
      <AccountAvatar size="small" account={account} indexedAccount={indexedAccount} wallet={wallet} />
      <SizableText size="$bodyMdMedium" numberOfLines={1} flexShrink={1}>
        {account?.name ?? indexedAccount?.name}
      </SizableText>
    </XStack>
  )
}
