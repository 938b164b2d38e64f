/*
 * Shows the served sites merged with those of the app under one heading, and passes a pressed one
 * on with its dApp and the way it was entered. Loading comes as a flag of its own, because empty
 * data alone may mean a wait or a failure.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { mergeCustomDapps } from '@shared/constants/customDapps'
import { ETranslations } from '@shared/locale/ETranslations'
import { EEnterMethod } from '@shared/logger/scopes/DiscoveryScope'
import type { DappItem } from '@shared/types/dappItem'
import { DashboardSectionHeader } from '../cards/DashboardSectionHeader'
import { TrendingSectionItems } from './TrendingSectionItems'

type TrendingSectionProps = { data?: readonly DappItem[]; isLoading?: boolean }

export function TrendingSection({ data = [], isLoading = false }: TrendingSectionProps) {
  const { formatMessage } = useIntl()
  const openSite = useWebSiteHandler()
  // What comes with the app is there, and no trend.
  const title = data.length > 0 ? ETranslations.market_trending : ETranslations.explore_sites
  // The title goes by `data`, the cards by the merged list: with nothing served, the heading
  // changes while the app's own sites can still be shown.
  return (
    <YStack testID="dashboard-trending">
      <DashboardSectionHeader>
        <DashboardSectionHeader.Heading selected>
          {formatMessage({ id: title })}
        </DashboardSectionHeader.Heading>
      </DashboardSectionHeader>
      <TrendingSectionItems
        dataSource={mergeCustomDapps(data)}
        isLoading={isLoading}
        handleOpenWebSite={({ dApp, webSite }) =>
          openSite({ dApp, webSite, shouldPopNavigation: false, enterMethod: EEnterMethod.trending })
        }
      />
    </YStack>
  )
}
