/*
 * Builds the home page for the user's own accounts and for an account opened by URL, which differ
 * in the scene name and in the token and approval contexts chosen for it. The account selector
 * context wraps everything, since the header, the alerts and the content all read the active
 * account from slot 0. The content waits until the account and its addresses are known, then shows
 * the tabs, a reason why there is no address, or the view for no wallet. Events about new accounts
 * and custom networks end in one debounced refresh.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLogo, Page, Stack } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EmptyWallet } from '@kit/components/Empty'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { TokenListViewProvider } from '@kit/components/TokenListView/TokenListViewProvider'
import { listDerivedAccounts } from '@kit/hooks/homeAccount/listDerivedAccounts'
import { useHomeAccount, type HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { AccountSelectorStorageReady, useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  HomeApprovalListProviderMirror,
  ProviderJotaiContextApprovalList,
} from '@kit/states/jotai/contexts/approvalList'
import {
  HomeTokenListProviderMirror,
  UrlAccountHomeTokenListProviderMirror,
} from '@kit/states/jotai/contexts/tokenList'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { ETabRoutes } from '@shared/routes'
import { NetworkAlert } from './header/NetworkAlert'
import { HomeFirmwareUpdateDetect } from './HomeFirmwareUpdateDetect'
import { HomeTabs } from './HomeTabs'
import { HomeWithoutAddress } from './HomeWithoutAddress'
import { WalletContentWithAuth } from './lightningAuth/WalletContentWithAuth'
import { onHomePageRefresh } from './onHomePageRefresh'
import { ForeignAddressAlert } from './urlAccount/ForeignAddressAlert'

type SceneProps = { sceneName: EAccountSelectorSceneName.home | EAccountSelectorSceneName.homeUrlAccount }

/**
 * Kept outside the component, so that each render passes the same array. Its one entry is the slot
 * that the components here read with num: 0.
 */
const slots = [0]

/** Where the network shows all address types as one, there is something to show while the account has any of them. */
function useHasAddress(account?: HomeAccount): boolean | undefined {
  // The answer carries the account it was asked for, so that a late one can be told from that of
  // the account shown now.
  const { result } = usePromiseResult(
    async () =>
      account?.accountId === '' && { account, hasAny: (await listDerivedAccounts(account)).length > 0 },
    [account],
    // The account can also be changed on other tabs.
    { checkIsFocused: false },
  )
  // These cases need no lookup: without an account the answer is false, and an account that isn't
  // looked up above counts as having an address.
  if (account?.accountId !== '') return account !== undefined
  // Undefined means not known yet, also when the result still belongs to the account before. The
  // comparison is by reference, so the account object has to stay the same between renders while
  // nothing about it changes; a new object each time would never match its own answer.
  return result && result.account === account ? result.hasAny : undefined
}

function HomeContent() {
  const { ready, wallet } = useActiveAccount({ num: 0 }).activeAccount
  const account = useHomeAccount()
  const hasAddress = useHasAddress(account)
  const walletId = wallet?.id
  // Depends on the id and not on the wallet object, so other changes to the wallet don't start it
  // again. Nothing on the page waits for it.
  useEffect(() => {
    if (walletId) void backgroundApiProxy.serviceAccount.generateWalletsMissingMetaSilently({ walletId })
  }, [walletId])
  // Both listeners below share this callback, so a burst of events with gaps under 300 ms ends in
  // one refresh.
  const reloadLists = useDebouncedCallback(onHomePageRefresh, 300)
  // Also when one was deleted.
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, reloadLists)
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, ({ accounts }) => {
    // All networks stay chosen while a new account gets its addresses, one after the other.
    if (!account?.indexedAccountId || !networkHelpers.isAllNetwork(account)) return
    // One match is enough. Accounts added under another indexed account leave the lists as they
    // are.
    if (accounts.some(({ indexedAccountId }) => indexedAccountId === account.indexedAccountId)) reloadLists()
  })
  // Both must be settled before a view is chosen, otherwise the empty views would flash up while
  // the wallet or its addresses are still loading.
  if (!ready || hasAddress === undefined) return null
  // An address implies an account, but the types don't show it, so both are tested.
  if (account && hasAddress) {
    return (
      <WalletContentWithAuth {...account}>
        <HomeTabs account={account} />
      </WalletContentWithAuth>
    )
  }
  return (
    <Stack flex={1} justifyContent="center" pb="$16">
      {wallet ? <HomeWithoutAddress /> : <EmptyWallet />}
    </Stack>
  )
}

function HomeHeader({ sceneName }: SceneProps) {
  const { ready, wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Before the state is ready a missing wallet may just not be loaded yet, so the logo has to wait
  // for it.
  const hasNoWallet = ready && !wallet
  return (
    <TabPageHeader
      sceneName={sceneName}
      tabRoute={ETabRoutes.Home}
      customHeaderLeftItems={hasNoWallet ? <KelvraLogo /> : undefined}
    />
  )
}

export function HomePageView({ sceneName }: SceneProps) {
  const isUrlAccount = sceneName === EAccountSelectorSceneName.homeUrlAccount
  const TokenListMirror = isUrlAccount ? UrlAccountHomeTokenListProviderMirror : HomeTokenListProviderMirror
  // It may open over the home tab.
  const ApprovalListMirror = isUrlAccount ? ProviderJotaiContextApprovalList : HomeApprovalListProviderMirror
  // The header, the alerts and the firmware check stand outside AccountSelectorStorageReady, so
  // they don't wait for it as the content does.
  return (
    <Page fullPage>
      <Page.Header headerShown={false} />
      <AccountSelectorProviderMirror enabledNum={slots} config={{ sceneName, sceneUrl: '' }}>
        <TokenListMirror>
          <HomeFirmwareUpdateDetect />
          <HomeHeader sceneName={sceneName} />
          <NetworkAlert />
          {isUrlAccount && <ForeignAddressAlert />}
          <AccountSelectorStorageReady>
            <ApprovalListMirror>
              <TokenListViewProvider>
                <HomeContent />
              </TokenListViewProvider>
            </ApprovalListMirror>
          </AccountSelectorStorageReady>
        </TokenListMirror>
      </AccountSelectorProviderMirror>
    </Page>
  )
}
