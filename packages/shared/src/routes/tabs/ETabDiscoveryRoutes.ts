/*
 * Types the discovery stack: its own page with optional starting tabs, and two earn pages whose
 * parameters are picked from the earn stack's list, so the two can't drift apart.
 */
import type { ETranslations } from '@shared/locale/ETranslations'
import type { ETabEarnRoutes, TabEarnParamList } from './ETabEarnRoutes'

export enum ETabDiscoveryRoutes {
  TabDiscovery = 'TabDiscovery',
}

/** On narrow screens the earn pages open here. */
export type TabDiscoveryParamList = {
  [ETabDiscoveryRoutes.TabDiscovery]: { defaultTab?: ETranslations; earnTab?: string } | undefined
} & Pick<TabEarnParamList, ETabEarnRoutes.EarnProtocols | ETabEarnRoutes.EarnProtocolDetails>
