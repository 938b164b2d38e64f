/*
 * Fills a grid of two rows with dApp cards, or with placeholders if there are none.
 */
import type { StackProps } from '@components/index'
import type { DappItem } from '@shared/types/dappItem'
import { CardGrid } from '../cards/CardGrid'
import { DiscoveryItemCard, type OpenCard } from '../cards/DiscoveryItemCard'

type TrendingSectionItemsProps = Omit<StackProps, 'children'> & {
  dataSource: readonly DappItem[]
  isLoading: boolean
  handleOpenWebSite: OpenCard
}

/**
 * CardGrid shows at most 7 × 2 = 14 cards with two rows, so these fill even the widest window, and
 * narrower ones cut them off.
 */
const placeholders = Array.from({ length: 14 }, (_, index): DappItem => ({
  dappId: `dapp-${index}`,
  name: '',
  url: '',
  logo: '',
  description: '',
  networkIds: [],
  tags: [],
}))

/**
 * A card without an address stays a skeleton even when loading is over, so placeholders never
 * become links.
 */
export const TrendingSectionItems = ({
  dataSource,
  isLoading,
  handleOpenWebSite,
  ...props
}: TrendingSectionItemsProps) => (
  <CardGrid
    {...props}
    items={dataSource.length > 0 ? dataSource : placeholders}
    rows={2}
    keyOf={({ dappId }, index) => dappId || String(index)}
    renderItem={(dApp) => (
      <DiscoveryItemCard
        logo={dApp.logo}
        title={dApp.name}
        url={dApp.url}
        dApp={dApp}
        isLoading={isLoading || !dApp.url}
        handleOpenWebSite={handleOpenWebSite}
      />
    )}
  />
)
