/*
 * Shows the NFTs of the home account as a searchable grid. `useHomeNfts` supplies the lists and
 * the failure state, the search key comes from the jotai context, and both are turned into rows
 * that a flat list renders as cards. The container mounts that context under a key made of the
 * account and network ids, so choosing another account drops the search key and the loaded lists
 * together. `AccountNfts` has to stay inside that provider, because it reads the search key from
 * it.
 */
import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SearchBar, Skeleton, Stack, Tabs, useMedia, XStack, YStack } from '@components/index'
import { EmptyLoadFailure, EmptyNFT, EmptySearch } from '@kit/components/Empty'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import { ListNote } from '@kit/components/ListNote/ListNote'
import { OldListNotice } from '@kit/components/RetryAlert/OldListNotice'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useUntoldText } from '@kit/hooks/useUntoldText'
import { ProviderJotaiContextNFTList, useSearchKeyAtom } from '@kit/states/jotai/contexts/nftList'
import { ENABLE_SEARCH_NFT_LIST_MIN_LENGTH } from '@shared/constants/search'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getFilteredNftsBySearchKey } from '@shared/nfts/getFilteredNftsBySearchKey'
import { buildNftId } from '@shared/nfts/nftIds'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { AccountNft } from '@shared/types/nftDetails'
import { onHomePageRefresh } from '../onHomePageRefresh'
import { NftCard } from './NftCard'
import { useHomeNfts } from './useHomeNfts'

const refreshControl = <PullToRefresh onRefresh={onHomePageRefresh} />
/**
 * One shared array, so that `rows` isn't computed again on each render while nothing is known yet.
 */
const none: AccountNft[] = []
/**
 * The account and network are part of the key because the list for all networks mixes several of
 * them, where the NFT id alone might repeat.
 */
const keyOf = (nft: AccountNft) => `${nft.accountId}_${nft.networkId}_${buildNftId(nft)}`
/**
 * A row goes by its first NFT, so its key changes when a search or another column count puts a
 * different NFT in front.
 */
const keyOfRow = ([first]: AccountNft[]) => (first ? keyOf(first) : '')

const NftListSkeleton = () => (
  <XStack aria-busy px="$3" animation="slow" enterStyle={{ opacity: 0 }}>
    {[0, 1].map((place) => (
      <YStack key={place} flex={1} p="$2" gap="$2">
        <Skeleton width="100%" aspectRatio={1} borderRadius="$3" />
        <Skeleton.BodyMd />
      </YStack>
    ))}
  </XStack>
)

function AccountNfts({ account }: { account: HomeAccount }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { xs, gtSm, gtMd } = useMedia()
  const { nfts: known, hasFailed, untoldNetworkIds, reload } = useHomeNfts({ account })
  const untold = useUntoldText({ textId: ETranslations.nft_untold_networks, networkIds: untoldNetworkIds })
  const nfts = known ?? none
  const [searchKey, setSearchKey] = useSearchKeyAtom()
  const { walletId } = account
  const isAllNetworks = networkHelpers.isAllNetwork(account)
  // The widest size is asked for before `gtSm`, since a screen beyond `gtMd` is also beyond `gtSm`
  // and would otherwise get 3 columns instead of 4.
  const columns = xs ? 1 : gtMd ? 4 : gtSm ? 3 : 2
  // The search comes before the split, so matches close up without gaps. With 3 columns, 7 matches
  // become rows of 3, 3 and 1.
  const rows = useMemo(
    () => splitIntoChunks({ items: getFilteredNftsBySearchKey({ nfts, searchKey }), size: columns }),
    [nfts, searchKey, columns],
  )

  // Each card gets a fixed share of the width, such as 25% with 4 columns, so a last row that
  // isn't full keeps its cards the same size as the others.
  const renderRow = useCallback(
    ({ item: row }: { item: AccountNft[] }) => (
      <XStack px="$3">
        {row.map((nft) => (
          <Stack key={keyOf(nft)} width={`${100 / columns}%`}>
            <NftCard
              nft={nft}
              showNetwork={isAllNetworks}
              onPress={() => {
                // The account and network are those of the NFT, not of the chosen account, which
                // may stand for all networks. Only the wallet id comes from the chosen account.
                const { accountId, networkId, collectionAddress, itemId } = nft
                navigation.pushModal(EModalRoutes.MainModal, {
                  screen: EModalAssetDetailRoutes.NFTDetails,
                  params: { accountId, networkId, walletId, collectionAddress, itemId },
                })
              }}
            />
          </Stack>
        ))}
      </XStack>
    ),
    [navigation, walletId, isAllNetworks, columns],
  )

  // The list shows this only when there are no rows. If there are NFTs nonetheless, the search has
  // filtered them all out.
  const renderEmpty = () => {
    if (nfts.length > 0) return <EmptySearch />
    // Nothing was found locally and no fetch has finished, so it can't yet be said that the
    // account has no NFTs.
    if (!known) {
      return (
        <UntilAnswered onRetry={reload}>
          <NftListSkeleton />
        </UntilAnswered>
      )
    }
    // Here the answer is known to hold no NFTs. After a failure that may be untrue, so a retry is
    // offered instead of calling the account empty.
    return hasFailed ? <EmptyLoadFailure onRetry={reload} /> : <EmptyNFT untold={untold} />
  }
  return (
    <Tabs.FlatList
      data={rows}
      keyExtractor={keyOfRow}
      renderItem={renderRow}
      estimatedItemSize={230}
      refreshControl={refreshControl}
      ListNoticeComponent={nfts.length > 0 && hasFailed ? <OldListNotice onRetry={reload} /> : undefined}
      ListEmptyComponent={renderEmpty()}
      ListHeaderComponent={
        nfts.length >= ENABLE_SEARCH_NFT_LIST_MIN_LENGTH ? (
          <Stack px="$5" py="$2">
            <SearchBar
              placeholder={formatMessage({ id: ETranslations.nft_search })}
              value={searchKey}
              onChange={setSearchKey}
            />
          </Stack>
        ) : undefined
      }
      contentContainerStyle={{ paddingVertical: 8 }}
      ListFooterComponent={nfts.length > 0 && untold ? <ListNote>{untold}</ListNote> : undefined}
    />
  )
}

/** What is chosen anew starts anew: nothing of another account can be left. */
export const NftListContainer = ({ account }: { account: HomeAccount }) => (
  <ProviderJotaiContextNFTList key={[account.accountId, account.indexedAccountId, account.networkId].join()}>
    <AccountNfts account={account} />
  </ProviderJotaiContextNFTList>
)
