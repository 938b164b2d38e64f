/*
 * Lists the pages of the coverage modal for a navigator, tying each route name to its component
 * and label.
 */
import type { ModalFlowNavigatorConfig } from '@components/index'
import { EDemoCoverageModalRoutes } from '@shared/routes'
import { DemoCoverageDialogModal } from './DemoCoverageDialogModal'
import { DemoCoverageModal } from './DemoCoverageModal'
import { DemoCoverageModalModal } from './DemoCoverageModalModal'

/**
 * The element type limits the names to the enum but doesn't ask for all of them, so a new route
 * needs an entry here by hand.
 */
export const CoverageModalStack: readonly ModalFlowNavigatorConfig<EDemoCoverageModalRoutes>[] = [
  {
    name: EDemoCoverageModalRoutes.DemoCoverageModal,
    component: DemoCoverageModal,
    translationId: 'Coverage',
  },
  {
    name: EDemoCoverageModalRoutes.DemoCoverageDialogModal,
    component: DemoCoverageDialogModal,
    translationId: 'Dialogs',
  },
  {
    name: EDemoCoverageModalRoutes.DemoCoverageModalModal,
    component: DemoCoverageModalModal,
    translationId: 'Modals',
  },
]
