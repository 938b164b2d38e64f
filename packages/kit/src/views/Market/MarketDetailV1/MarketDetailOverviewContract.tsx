/*
 * Lists a coin's contracts, one row per platform, with a button that unfolds the rest when there
 * are many. The rows are derived anew from the props at each rendering; the only state is whether
 * the list is unfolded.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ECopyFrom } from '@shared/logger/scopes/dexEnums'
import type { MarketTokenDetailV1 } from '@shared/types/marketCoin'
import { MarketTokenAddress } from './MarketTokenAddress'

const shownAtFirst = 4

/** Where the coin has contracts. */
export function MarketDetailOverviewContract({
  detailPlatforms = {},
}: Partial<Pick<MarketTokenDetailV1, 'detailPlatforms'>>) {
  const { formatMessage } = useIntl()
  const [isExpanded, setIsExpanded] = useState(false)
  // A platform under an empty key is left out, as is one that asks for its address to be hidden.
  const contracts = Object.entries(detailPlatforms).filter(
    ([name, { hideContractAddress }]) => name && !hideContractAddress,
  )
  // This return stands after the hooks, since React needs them called in the same order each time.
  if (contracts.length === 0) return null
  // Of six contracts four are shown at first; with exactly four there is no button, as nothing is
  // left to unfold.
  const shown = isExpanded ? contracts : contracts.slice(0, shownAtFirst)
  const toggle = isExpanded ? ETranslations.global_view_less : ETranslations.global_view_more
  return (
    <YStack px="$5">
      <SizableText role="heading" aria-level={2} size="$headingSm">
        {formatMessage({ id: ETranslations.global_contract })}
      </SizableText>
      {shown.map(([name, { kelvraNetworkId, contract_address }]) => (
        <MarketTokenAddress
          key={name}
          networkId={kelvraNetworkId}
          address={contract_address}
          copyFrom={ECopyFrom.Detail}
        />
      ))}
      {contracts.length > shownAtFirst && (
        <Button onPress={() => setIsExpanded(!isExpanded)}>{formatMessage({ id: toggle })}</Button>
      )}
    </YStack>
  )
}
