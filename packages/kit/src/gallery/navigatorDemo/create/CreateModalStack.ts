/*
 * Lists the pages of the create modal: the amount, its confirmation, and two list pages borrowed
 * from PaymentList.
 */
import type { ModalFlowNavigatorConfig } from '@components/index'
import { EDemoCreateModalRoutes } from '@shared/routes'
import { PaymentListPage, PaymentSearchPage } from '../PaymentList'
import { DemoCreateModal } from './DemoCreateModal'
import { DemoCreateOptionsModal } from './DemoCreateOptionsModal'

/**
 * Keep DemoCreateModal first: callers open this stack without naming a page, and React Navigation
 * then starts at the first screen unless told otherwise.
 */
export const CreateModalStack: readonly ModalFlowNavigatorConfig<EDemoCreateModalRoutes>[] = [
  {
    name: EDemoCreateModalRoutes.DemoCreateModal,
    component: DemoCreateModal,
    translationId: 'Send',
  },
  {
    name: EDemoCreateModalRoutes.DemoCreateSearchModal,
    component: PaymentSearchPage,
    translationId: 'Search',
  },
  {
    name: EDemoCreateModalRoutes.DemoCreateOptionsModal,
    component: DemoCreateOptionsModal,
    translationId: 'Confirm',
  },
  {
    name: EDemoCreateModalRoutes.DemoBigListModal,
    component: PaymentListPage,
    translationId: 'Big list',
  },
]
