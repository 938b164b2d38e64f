import { page, type PageTable } from '@kit/routes/pageTable'
import { ETabEarnRoutes, type TabDiscoveryParamList, type TabEarnParamList } from '@shared/routes'

/** On phones they stand in the browser's tab. */
export const earnDiscoveryPages = {
  [ETabEarnRoutes.EarnProtocols]: page(() => import('./EarnProtocols'), { headerShown: false }),
  [ETabEarnRoutes.EarnProtocolDetails]: page(() => import('./EarnProtocolDetails'), { headerShown: false }),
} satisfies PageTable<TabDiscoveryParamList>

export const earnPages = {
  [ETabEarnRoutes.EarnHome]: page(() => import('./EarnHome'), { rewrite: '/', headerShown: false }),
  ...earnDiscoveryPages,
} satisfies PageTable<TabEarnParamList>
