/*
 * Lays out the tabs of one account under a shared header: tokens and history are there for each
 * account, NFTs and approvals depend on the network. The account comes in as a prop and is passed
 * to the lists, while the network and its vault settings are read from the active account in slot
 * 0. The token data is loaded here and spread into the token list.
 */
import { useIntl } from 'react-intl'
import { Stack, Tabs, type TabsTabBarProps } from '@components/index'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { ApprovalListContainer } from './approvals/ApprovalListContainer'
import { HomeHeaderContainer } from './header/HomeHeaderContainer'
import { TxHistoryListContainer } from './history/TxHistoryListContainer'
import { NftListContainer } from './nfts/NftListContainer'
import { TabHeaderSettings } from './tabSettings/TabHeaderSettings'
import { TokenListContainer } from './tokens/TokenListContainer'
import { useHomeTokens } from './tokens/useHomeTokens'
import { useFreshAddressSync } from './useFreshAddressSync'

/**
 * Defined outside the component, like the tab bar below, so that both keep their identity when the
 * tabs render again.
 */
const renderHeader = () => <HomeHeaderContainer />

/**
 * The toolbar gets the name of the focused tab, so its settings can follow the tab.
 */
const renderTabBar = (bar: TabsTabBarProps) => (
  <Tabs.TabBar
    {...bar}
    scrollable
    renderToolbar={({ focusedTab }) => (
      <Stack px="$4">
        <TabHeaderSettings focusedTab={focusedTab} />
      </Stack>
    )}
  />
)

/** What an account holds and what it did, under what it is worth. */
export function HomeTabs({ account }: { account: HomeAccount }) {
  const intl = useIntl()
  // The hook runs here and not inside the tab, so its state doesn't depend on that tab being
  // mounted.
  const tokens = useHomeTokens({ account })
  const { network, vaultSettings } = useActiveAccount({ num: 0 }).activeAccount
  // Only the wallet server knows who has which.
  const isServed = !network?.isCustomNetwork && network?.backendIndex !== false
  // A custom network has no NFT tab even if its vault settings allow NFTs. A backendIndex that
  // isn't set counts as served; it takes an explicit false to hide the tab. While the vault
  // settings are missing, there is no tab either.
  const hasNfts = vaultSettings?.NFTEnabled && isServed
  // Approvals are listed for EVM networks, and for all networks together.
  const hasApprovals = networkHelpers.isAllNetwork(account) || networkHelpers.isEvmNetwork(account)
  useFreshAddressSync(account)
  return (
    <Tabs.Container renderHeader={renderHeader} renderTabBar={renderTabBar}>
      <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_crypto })}>
        <TokenListContainer account={account} {...tokens} />
      </Tabs.Tab>
      {hasNfts && (
        <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_nft })}>
          <NftListContainer account={account} />
        </Tabs.Tab>
      )}
      <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_history })}>
        <TxHistoryListContainer account={account} />
      </Tabs.Tab>
      {hasApprovals && (
        <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_approval })}>
          <ApprovalListContainer account={account} />
        </Tabs.Tab>
      )}
    </Tabs.Container>
  )
}
