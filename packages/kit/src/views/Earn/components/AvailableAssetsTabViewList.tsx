/*
 * Lists the assets open for deposit, filtered by a segment control. Each choice of segment, and
 * each refresh, asks the background and files the answer in the earn store by type; the list is
 * drawn from the store, not from the request's result. That result only says whether the request
 * succeeded, which decides between a placeholder and a failure message while the store has nothing
 * for the type.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, SegmentControl, SizableText, Stack, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { TokenListSkeleton } from '@kit/components/TokenListView/TokenListSkeleton'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnActions, useEarnAtom } from '@kit/states/jotai/contexts/earn'
import { EAvailableAssetsTypeEnum } from '@shared/enums/earn'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnAvailableAsset } from '@shared/types/earn'
import { useOpenEarnAsset } from '../home/useOpenEarnAsset'
import { AprText } from './AprText'
import { EarnAssetPicture } from './EarnAssetPicture'

/**
 * Pairs of filter value and label, in the order in which the segments appear.
 */
const kinds = [
  [EAvailableAssetsTypeEnum.All, ETranslations.global_all],
  [EAvailableAssetsTypeEnum.StableCoins, ETranslations.earn_stablecoins],
  [EAvailableAssetsTypeEnum.NativeTokens, ETranslations.earn_network_coins],
] as const

function AssetRow({ asset }: { asset: EarnAvailableAsset }) {
  const { formatMessage } = useIntl()
  const open = useOpenEarnAsset()
  const { symbol, name, protocols } = asset
  // Three protocols give a text with the count 3; a single one gives the asset's name, as a count
  // would say little.
  const subtitle =
    protocols.length > 1
      ? formatMessage({ id: ETranslations.earn_number_products }, { count: protocols.length })
      : name
  return (
    <ListItem
      role="button"
      renderAvatar={<EarnAssetPicture size="lg" asset={asset} />}
      title={symbol}
      subtitle={subtitle}
      onPress={() => open(asset)}
    >
      <AprText asset={asset} />
      <ListItem.DrillIn />
    </ListItem>
  )
}

/** All that can be deposited. */
export function AvailableAssetsTabViewList() {
  const { formatMessage } = useIntl()
  const [type, setType] = useState(EAvailableAssetsTypeEnum.All)
  const [{ availableAssetsByType, refreshTrigger }] = useEarnAtom()
  const actions = useEarnActions()
  const { result: hasAnswered } = usePromiseResult(
    async () => {
      try {
        const assets = await backgroundApiProxy.serviceStaking.getAvailableAssets({ type })
        // Filed under the type that was asked for, so a late answer for a former segment cannot
        // replace the list of the current one.
        actions.current.updateAvailableAssetsByType(type, assets)
        return true
      } catch {
        // Returned, not thrown, so that a failure (`false`) can be told from a request still under
        // way (undefined).
        return false
      }
    },
    [type, refreshTrigger],
    { revalidateOnReconnect: true },
  )
  const assets = availableAssetsByType[type]
  // An empty list is an answer and shows the empty state, while a missing one shows the
  // placeholder or the failure. A list already in the store stays visible even if a later request
  // fails. Retrying goes through the store's refresh, whose `refreshTrigger` is among the
  // request's dependencies.
  return (
    <YStack gap="$3">
      <SizableText role="heading" aria-level={2} size="$headingLg" px="$5">
        {formatMessage({ id: ETranslations.earn_all_assets })}
      </SizableText>
      <Stack px="$5">
        <SegmentControl
          aria-label={formatMessage({ id: ETranslations.earn_all_assets })}
          value={type}
          onChange={setType}
          options={kinds.map(([value, id]) => ({ value, label: formatMessage({ id }) }))}
        />
      </Stack>
      {assets?.map((asset) => (
        <AssetRow key={asset.symbol} asset={asset} />
      ))}
      {assets?.length === 0 && (
        <Empty icon="CoinsOutline" title={formatMessage({ id: ETranslations.earn_no_products })} />
      )}
      {!assets &&
        (hasAnswered === false ? (
          <EmptyLoadFailure onRetry={() => actions.current.triggerRefresh()} />
        ) : (
          <UntilAnswered onRetry={() => actions.current.triggerRefresh()}>
            <TokenListSkeleton />
          </UntilAnswered>
        ))}
    </YStack>
  )
}
