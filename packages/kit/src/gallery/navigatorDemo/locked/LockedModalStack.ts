/*
 * Lists the pages of the locked modal demo with the settings they start from, which the pages then
 * change through setOptions.
 */
import type { ModalFlowNavigatorConfig } from '@components/index'
import { EDemoLockedModalRoutes } from '@shared/routes'
import { DemoConfigLockedViewModal } from './DemoConfigLockedViewModal'
import { DemoLockedViewModal } from './DemoLockedViewModal'
import { DemoManualLockedViewModal } from './DemoManualLockedViewModal'
import { DemoRepeatManualLockedViewModal } from './DemoRepeatManualLockedViewModal'
import { DemoShouldPopOnClickBackdropViewModal } from './DemoShouldPopOnClickBackdropViewModal'

/**
 * allowDisableClose must be set here for disableClose to count. The config example sets both and
 * starts locked; the two manual ones set the first alone and are locked from the page. The
 * introduction and the backdrop page set neither. Keep the introduction first: the home page opens
 * this stack without naming a page, and React Navigation then starts at the first screen unless
 * told otherwise.
 */
export const LockedModalStack: readonly ModalFlowNavigatorConfig<EDemoLockedModalRoutes>[] = [
  {
    name: EDemoLockedModalRoutes.DemoLockedModal,
    component: DemoLockedViewModal,
    translationId: 'Locked Modal Demo',
  },
  {
    name: EDemoLockedModalRoutes.DemoConfigLockedModal,
    component: DemoConfigLockedViewModal,
    translationId: 'Config Locked Modal',
    allowDisableClose: true,
    disableClose: true,
  },
  {
    name: EDemoLockedModalRoutes.DemoManualLockedViewModal,
    component: DemoManualLockedViewModal,
    translationId: 'Manual Locked Modal',
    allowDisableClose: true,
  },
  {
    name: EDemoLockedModalRoutes.DemoRepeatManualLockedViewModal,
    component: DemoRepeatManualLockedViewModal,
    translationId: 'Repeat Manual Locked Modal',
    allowDisableClose: true,
  },
  {
    name: EDemoLockedModalRoutes.DemoShouldPopOnClickBackdropViewModal,
    component: DemoShouldPopOnClickBackdropViewModal,
    translationId: 'Should Pop On Click Backdrop Of Modal',
    shouldPopOnClickBackdrop: true,
  },
]
