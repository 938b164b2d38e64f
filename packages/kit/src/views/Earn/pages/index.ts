import { page, type PageTable } from '@kit/routes/pageTable'
import { ETabEarnRoutes, type TabDiscoveryParamList, type TabEarnParamList } from '@shared/routes'

const loadDetails = () => import('./EarnProtocolDetails')

/** On phones they stand in the browser's tab. */
export const earnDiscoveryPages = {
  [ETabEarnRoutes.EarnProtocols]: page(() => import('./EarnProtocols'), { headerShown: false }),
  [ETabEarnRoutes.EarnProtocolDetails]: page(loadDetails, { headerShown: false }),
} satisfies PageTable<TabDiscoveryParamList>

export const earnPages = {
  [ETabEarnRoutes.EarnHome]: page(() => import('./EarnHome'), { rewrite: '/', headerShown: false }),
  ...earnDiscoveryPages,
  [ETabEarnRoutes.EarnProtocolDetailsShare]: page(loadDetails, {
    rewrite: '/earn/:network/:symbol/:provider',
    exact: true,
    headerShown: false,
  }),
} satisfies PageTable<TabEarnParamList>
