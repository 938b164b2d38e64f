import { useCallback, useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, ListView, Page, useNetInfo } from '@components/index'
import { EmptyLoadFailure, EmptySearch } from '@kit/components/Empty'
import { OldListNotice } from '@kit/components/RetryAlert/OldListNotice'
import { SecretNotSent } from '@kit/components/SecretNotSent/SecretNotSent'
import { TokenListItem } from '@kit/components/TokenListItem/TokenListItem'
import { TokenListSkeleton } from '@kit/components/TokenListView/TokenListSkeleton'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useDebounce } from '@kit/hooks/useDebounce'
import { useSwapActions, useSwapTypeSwitchAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { findSecret } from '@shared/helpers/findSecret'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapToken } from '@shared/types/swapToken'
import { keyOfToken, readTokenRow, type SwapTokenRow } from './buildTokenRows'
import { findPopularTokens } from './findPopularTokens'
import { SwapNetworkToggleGroup, useShownChips } from './SwapNetworkToggleGroup'
import { SwapPopularTokenGroup } from './SwapPopularTokenGroup'
import { TokenRowActions } from './TokenRowActions'
import { useNetworkChoice } from './useNetworkChoice'
import { useSwapTokenList } from './useSwapTokenList'

/** Milliseconds that the text must stand still before it is searched for. */
const typingPause = 300

/** Chips that a phone has room for. */
const chipCount = 5

const keyOfRow = (row: SwapTokenRow) => keyOfToken(readTokenRow(row).item)
const isAbove0 = (amount: string | undefined): amount is string => toDecimal(amount ?? 0).gt(0)

/** Asks which token is paid or received. */
export function SwapTokenSelectPage({
  type: direction,
  storeName,
}: SwapStoreParams & { type: ESwapDirectionType }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const actions = useSwapActions()
  const currency = useCurrencySymbol()
  const { isInternetReachable } = useNetInfo()
  const [tab] = useSwapTypeSwitchAtom()
  const [text, setText] = useState('')
  const keywords = useDebounce(text.trim(), typingPause)
  const { offered, disabledIds, selected, choose, explain } = useNetworkChoice(direction)
  const { networkId } = selected

  // Orders are signed, and a native coin can't be taken by a signature.
  const isOrderPayment = tab === ESwapTabSwitchType.LIMIT && direction === ESwapDirectionType.FROM
  const canTake = useCallback((token: SwapToken) => !(isOrderPayment && token.isNative), [isOrderPayment])
  const list = useSwapTokenList({ networkId, keywords, canTake })
  const popular = useMemo(() => {
    const loaded = new Map(list.rows.map((row) => [keyOfRow(row), readTokenRow(row).item]))
    return findPopularTokens(networkId)
      .filter(canTake)
      .map((token) => loaded.get(keyOfToken(token)) ?? token)
  }, [networkId, canTake, list.rows])

  const select = (token: SwapToken) => {
    if (disabledIds.includes(token.networkId)) return explain(token.networkId)
    navigation.pop()
    const { selectFromToken, selectToToken } = actions.current
    return direction === ESwapDirectionType.FROM ? selectFromToken(token) : selectToToken(token)
  }

  const shownCount = useShownChips(chipCount)
  const first = offered.slice(0, shownCount)
  // The chosen one is always in sight.
  const chips = first.includes(selected) ? first : [...first.slice(0, -1), selected]
  const usableCount = offered.filter((network) => !disabledIds.includes(network.networkId)).length
  const openMore = () =>
    navigation.push(EModalSwapRoutes.SwapNetworkSelect, {
      storeName,
      selectedNetworkId: networkId,
      disabledNetworkIds: disabledIds,
      onSelect: choose,
    })

  const renderItem = ({ item: row, index }: { item: SwapTokenRow; index: number }) => {
    const { item: token, matches } = readTokenRow(row)
    const { contractAddress, balanceParsed, fiatValue } = token
    return (
      <>
        {index === list.firstUnverified && (
          <Alert
            fullBleed
            type="default"
            icon="InfoCircleOutline"
            my="$2"
            title={formatMessage({ id: ETranslations.token_selector_unverified_token_warning })}
          />
        )}
        <TokenListItem
          token={{ ...token, address: contractAddress }}
          tokenImageSrc={token.logoURI}
          tokenName={token.name}
          tokenSymbol={token.symbol}
          networkImageSrc={token.networkLogoURI}
          isNetworkNamed
          isSearch={keywords !== ''}
          tokenContrastAddress={contractAddress}
          balance={isAbove0(balanceParsed) ? balanceParsed : undefined}
          valueProps={isAbove0(fiatValue) ? { value: fiatValue, currency } : undefined}
          titleMatchStr={matches.find(({ key }) => key === 'symbol')}
          disabled={disabledIds.includes(token.networkId)}
          onPress={() => select(token)}
          moreComponent={<TokenRowActions token={token} />}
        />
      </>
    )
  }
  const renderEmpty = () => {
    const secret = findSecret(text, { networkId })
    if (secret) return <SecretNotSent kind={secret} />
    if (list.isLoading) {
      return (
        <UntilAnswered onRetry={list.reload}>
          <TokenListSkeleton />
        </UntilAnswered>
      )
    }
    const isUnanswered = list.hasFailed || isInternetReachable === false
    return isUnanswered ? <EmptyLoadFailure onRetry={list.reload} /> : <EmptySearch />
  }
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.token_selector_title })}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.global_search_tokens }),
          searchBarInputValue: text,
          onSearchTextChange: setText,
        }}
      />
      <Page.Body>
        <SwapNetworkToggleGroup
          networks={chips}
          selectedNetwork={selected}
          onSelectNetwork={(network) => choose(network.networkId)}
          disableNetworks={disabledIds}
          onDisableNetworksClick={(network) => explain(network.networkId)}
          moreNetworksCount={offered.length - chips.length}
          disableMoreNetworks={usableCount <= 2}
          onMoreNetwork={openMore}
        />
        <ListView
          flex={1}
          data={list.rows}
          keyExtractor={keyOfRow}
          estimatedItemSize={60}
          keyboardShouldPersistTaps="handled"
          renderItem={renderItem}
          ListNoticeComponent={
            list.hasFailed && list.rows.length > 0 ? <OldListNotice onRetry={list.reload} /> : undefined
          }
          ListHeaderComponent={
            !keywords && popular.length > 0 ? (
              <SwapPopularTokenGroup tokens={popular} onSelectToken={select} />
            ) : undefined
          }
          ListEmptyComponent={renderEmpty()}
        />
      </Page.Body>
    </Page>
  )
}
