/*
 * Lists the receive pages together with the selectors they lead to.
 */
import { EModalReceiveRoutes, type ModalReceiveParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

/**
 * Only the first two rows have components of the Receive group. The token, aggregate token and
 * derive address rows reuse pages that AssetSelectorRouter lists too, under route names of this
 * stack.
 */
export const ModalReceiveStack: PageTable<ModalReceiveParamList> = [
  { name: EModalReceiveRoutes.ReceiveToken, component: pages.Receive.ReceiveToken },
  { name: EModalReceiveRoutes.ReceiveSelector, component: pages.Receive.ReceiveSelector },
  { name: EModalReceiveRoutes.ReceiveSelectToken, component: pages.AssetSelector.TokenSelectorModal },
  {
    name: EModalReceiveRoutes.ReceiveSelectAggregateToken,
    component: pages.AssetSelector.AggregateTokenSelectorWithProvider,
  },
  {
    name: EModalReceiveRoutes.ReceiveSelectDeriveAddress,
    component: pages.WalletAddress.DeriveTypesAddressPage,
  },
]
