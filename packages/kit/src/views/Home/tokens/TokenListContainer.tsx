/*
 * Draws the home page's token list from the atoms for tokens, loading state and silent networks,
 * while the outcome of loading and the way to repeat it come in as props. Without rows, these
 * together decide what stands in their place: a skeleton, a failure with a retry, or the way to
 * receive coins. With rows, silent networks are told of in a notice beside them.
 */
import { useCallback } from 'react'
import { Tabs } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import { TokenListSkeleton } from '@kit/components/TokenListView/TokenListSkeleton'
import { TokenRowView } from '@kit/components/TokenListView/TokenRowView'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useOpenToken } from '@kit/hooks/useOpenToken'
import {
  useSilentNetworksAtom,
  useTokenListAtom,
  useTokenListStateAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountToken } from '@shared/types/serverToken'
import { onHomePageRefresh } from '../onHomePageRefresh'
import { ReceiveInfo } from './ReceiveInfo'
import { SilentNetworksNotice } from './SilentNetworksNotice'
import { TokenListFooter } from './TokenListFooter'
import type { useHomeTokens } from './useHomeTokens'

type TokenListContainerProps = ReturnType<typeof useHomeTokens> & { account: HomeAccount }

/**
 * Made once outside the component, so each render hands the list the same element.
 */
const refreshControl = <PullToRefresh onRefresh={onHomePageRefresh} />
const keyOf = ({ $key }: AccountToken) => $key

export function TokenListContainer({ account, hasFailed, reason, reload }: TokenListContainerProps) {
  const openToken = useOpenToken(account)
  const [{ tokens }] = useTokenListAtom()
  const [{ initialized }] = useTokenListStateAtom()
  const [silentNetworks] = useSilentNetworksAtom()
  const isAllNetworks = networkHelpers.isAllNetwork(account)

  // Stays the same function while the tokens or the loading state change, so the list isn't given
  // a new row renderer for each update.
  const renderItem = useCallback(
    ({ item }: { item: AccountToken }) => (
      <ListItem role="button" $xs={{ flexWrap: 'wrap' }} onPress={() => openToken(item)}>
        <TokenRowView token={item} isAllNetworks={isAllNetworks} showNetworkIcon hideValue />
      </ListItem>
    ),
    [openToken, isAllNetworks],
  )

  // The order matters: before the first answer an empty list says nothing, so neither failure nor
  // emptiness may be told yet.
  const renderEmpty = () => {
    if (!initialized) {
      return (
        <UntilAnswered onRetry={reload}>
          <TokenListSkeleton />
        </UntilAnswered>
      )
    }
    // What a silent network has is unknown, even if all others have nothing.
    if (!hasFailed && silentNetworks.length === 0) return <ReceiveInfo />
    // Also reached without `hasFailed`, when a single network is silent. Without a reason, no
    // `description` is passed at all.
    return <EmptyLoadFailure onRetry={reload} {...(reason && { description: reason })} />
  }
  // The notice needs rows to stand beside; an empty list leaves the telling to `renderEmpty`. The
  // footer may come before `initialized` if rows are already there.
  return (
    <Tabs.FlatList
      data={tokens}
      keyExtractor={keyOf}
      renderItem={renderItem}
      estimatedItemSize={60}
      refreshControl={refreshControl}
      ListEmptyComponent={renderEmpty()}
      ListNoticeComponent={tokens.length > 0 ? <SilentNetworksNotice onRetry={reload} /> : undefined}
      // Below what only holds their places it would jump once the rows are there.
      ListFooterComponent={
        initialized || tokens.length > 0 ? <TokenListFooter account={account} /> : undefined
      }
      contentContainerStyle={{ paddingVertical: 8 }}
    />
  )
}
