import { RootModalNavigator, type RootModalNavigatorConfig } from '@components/index'
import { ERootModalRoutes } from '@shared/routes'
import { CoverageModalStack } from './coverage/CoverageModalStack'
import { CreateModalStack } from './create/CreateModalStack'
import { LockedModalStack } from './locked/LockedModalStack'

const modals: readonly RootModalNavigatorConfig<ERootModalRoutes>[] = [
  { name: ERootModalRoutes.DemoCreateModal, children: CreateModalStack },
  { name: ERootModalRoutes.DemoLockedModal, children: LockedModalStack },
  { name: ERootModalRoutes.DemoCoverageModal, children: CoverageModalStack },
]

export const DemoModalStackScreen = () => <RootModalNavigator config={modals} />
