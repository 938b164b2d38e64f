/*
 * Lists the markets in the user's order and makes the pressed one active. Assets arrive already
 * searched, useSortedAssets orders them, and the connection state decides how rows and the empty
 * list look. Towards its parent it reports whether figures are still missing, and tells of a
 * choice after the asset has been changed.
 */
import { useCallback, useEffect } from 'react'
import { usePerpsNetworkStatusAtom, type PerpsUniverseItem } from '@background/states/atoms'
import { ListView, Skeleton, XStack, YStack } from '@components/index'
import { EmptyLoadFailure, EmptySearch } from '@kit/components/Empty'
import { useIsLate } from '@kit/hooks/useIsLate'
import { useHasAssetCtxsAtom, useHyperliquidActions } from '@kit/states/jotai/contexts/perps'
import { PerpTokenSelectorRow } from './PerpTokenSelectorRow'
import { useSortedAssets } from './useSortedAssets'

const keyOf = ({ name }: PerpsUniverseItem) => name

/**
 * In milliseconds: how long being offline may last before the placeholders give way to a failure
 * with a retry button.
 */
const ANSWER_MS = 5000

/** Until the exchange has told its markets for the first time. */
function NoMarkets({ isOffline }: { isOffline: boolean }) {
  const actions = useHyperliquidActions()
  const isLate = useIsLate(isOffline, ANSWER_MS)
  // A failed retry is swallowed here, so it causes no unhandled rejection and the button stays for
  // another try.
  if (isLate) return <EmptyLoadFailure onRetry={() => actions.current.loadMarkets().catch(() => undefined)} />
  return (
    <YStack px="$5" aria-hidden>
      {Array.from({ length: 6 }, (_, at) => (
        <XStack key={at} height={60} gap="$3" alignItems="center">
          <Skeleton width={32} height={32} borderRadius="$full" />
          <Skeleton flex={1} height={16} />
        </XStack>
      ))}
    </YStack>
  )
}

type TokenListProps = {
  assets: readonly PerpsUniverseItem[]
  isSearching: boolean
  isOnModal?: boolean
  /** The chosen market is shown already. */
  onChosen: () => void
  onLoadingChange: (isLoading: boolean) => void
}

export function TokenList({ assets, isSearching, isOnModal, onChosen, onLoadingChange }: TokenListProps) {
  const actions = useHyperliquidActions()
  const sorted = useSortedAssets(assets)
  const [{ connected: isConnected }] = usePerpsNetworkStatusAtom()
  const isOffline = !isConnected
  const [hasCtxs] = useHasAssetCtxsAtom()
  // The parent may outlive the list, as the popover's trigger does. The cleanup therefore
  // withdraws the report, or its spinner would go on after closing.
  useEffect(() => {
    onLoadingChange(!hasCtxs)
    return () => onLoadingChange(false)
  }, [hasCtxs, onLoadingChange])

  const choose = useCallback(
    async (coin: string) => {
      // Has to be awaited before onChosen, which closes the selector. If the change is rejected,
      // onChosen isn't reached and the list stays open.
      await actions.current.changeActiveAsset({ coin })
      onChosen()
    },
    [actions, onChosen],
  )
  // Changes with the connection, so that all rows learn of isOffline, but not with new figures.
  const renderItem = useCallback(
    ({ item }: { item: PerpsUniverseItem }) => (
      <PerpTokenSelectorRow token={item} onPress={choose} isOnModal={isOnModal} isOffline={isOffline} />
    ),
    [choose, isOnModal, isOffline],
  )
  // With "handled", a press on a row works while the keyboard is still up from searching, instead
  // of merely closing it.
  return (
    <ListView
      flex={1}
      data={sorted}
      keyExtractor={keyOf}
      estimatedItemSize={isOnModal ? 60 : 48}
      keyboardShouldPersistTaps="handled"
      renderItem={renderItem}
      ListEmptyComponent={isSearching ? <EmptySearch /> : <NoMarkets isOffline={isOffline} />}
    />
  )
}
