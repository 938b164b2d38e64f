/*
 * Turns one token into the tabs that show it, each naming the account and network whose holdings
 * it stands for. An aggregate token goes straight to loadAggregateTabs. Otherwise the network's
 * vault settings decide: where address types are merged and the wallet has an indexed account of
 * its own, loadDeriveTabs makes a tab for each address type that has an account. In the remaining
 * cases there is a single tab without a name.
 */
import type { IntlShape } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { loadAggregateTabs, type TokenDetailsParams } from './loadAggregateTabs'
import type { AnyTokenTab, TokenTab } from './TokenTab'

/** The accounts of an account's address types, on chains that show what they hold as one. */
async function loadDeriveTabs({
  params: { indexedAccountId = '', tokenInfo },
  intl,
}: {
  params: TokenDetailsParams
  intl: IntlShape
}): Promise<TokenTab[]> {
  const { networkId } = tokenInfo
  const { serviceAccount } = backgroundApiProxy
  const { networkAccounts } = await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
    networkId,
    indexedAccountId,
    excludeEmptyAccount: true,
  })
  // With several address types, the amount listed for the token covers them together, so
  // useTokenAmounts must not show it for one tab.
  const isPart = networkAccounts.length > 1
  return networkAccounts.flatMap(({ account, deriveType, deriveInfo }) => {
    if (!account) return []
    const { labelKey, label = deriveType } = deriveInfo
    const name = labelKey ? intl.formatMessage({ id: labelKey }) : label
    return [{ name, accountId: account.id, networkId, token: tokenInfo, isPart, deriveType, deriveInfo }]
  })
}

/** The token by network or by address type, where the account has it in several places. */
export async function loadTokenTabs({
  params,
  intl,
}: {
  params: TokenDetailsParams
  intl: IntlShape
}): Promise<AnyTokenTab[]> {
  const { tokenInfo: token, walletId, indexedAccountId } = params
  if (token.isAggregateToken) return loadAggregateTabs(params)
  const { networkId } = token
  const { mergeDeriveAssetsEnabled } = await backgroundApiProxy.serviceNetwork.getVaultSettings({ networkId })
  if (mergeDeriveAssetsEnabled && indexedAccountId && !accountHelpers.isOthersWallet({ walletId })) {
    const tabs = await loadDeriveTabs({ params, intl })
    // No account found isn't an error: the code goes on to the single tab below, so this path
    // never ends with an empty list.
    if (tabs.length > 0) return tabs
  }
  return [{ name: '', accountId: token.accountId ?? params.accountId, networkId, token }]
}
