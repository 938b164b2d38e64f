/*
 * Maps the staking routes to their pages. Each import stands inside a function, so a page's module
 * is loaded when that function is called and not together with this table.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalStakingRoutes, type ModalStakingParamList } from '@shared/routes'

/**
 * ManagePosition and ProtocolDetailsV2 share one page, so a change to it shows on both routes.
 * satisfies checks the table against the param list but keeps its narrower type.
 */
export const stakingPages = {
  [EModalStakingRoutes.InvestmentDetails]: page(() => import('./InvestmentDetails')),
  [EModalStakingRoutes.AssetProtocolList]: page(() => import('./AssetProtocolList')),
  [EModalStakingRoutes.ProtocolDetails]: page(() => import('./ProtocolDetails')),
  [EModalStakingRoutes.ManagePosition]: page(() => import('./ProtocolDetailsV2')),
  [EModalStakingRoutes.ProtocolDetailsV2]: page(() => import('./ProtocolDetailsV2')),
  [EModalStakingRoutes.Stake]: page(() => import('./Stake')),
  [EModalStakingRoutes.Withdraw]: page(() => import('./Withdraw')),
  [EModalStakingRoutes.Claim]: page(() => import('./Claim')),
  [EModalStakingRoutes.ClaimOptions]: page(() => import('./ClaimOptions')),
  [EModalStakingRoutes.WithdrawOptions]: page(() => import('./WithdrawOptions')),
  [EModalStakingRoutes.PortfolioDetails]: page(() => import('./PortfolioDetails')),
  [EModalStakingRoutes.HistoryList]: page(() => import('./HistoryList')),
} satisfies PageTable<ModalStakingParamList>
