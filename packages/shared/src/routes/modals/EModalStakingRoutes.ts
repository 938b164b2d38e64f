import type { EarnProtocolShareParams } from '../tabs/ETabEarnRoutes'

export enum EModalStakingRoutes {
  InvestmentDetails = 'InvestmentDetails',
  Stake = 'Stake',
  Withdraw = 'Withdraw',
  ManagePosition = 'ManagePosition',
  Claim = 'Claim',
  ProtocolDetails = 'ProtocolDetails',
  ProtocolDetailsV2 = 'ProtocolDetailsV2',
  ProtocolDetailsV2Share = 'ProtocolDetailsV2Share',
  AssetProtocolList = 'AssetProtocolList',
  ClaimOptions = 'ClaimOptions',
  WithdrawOptions = 'WithdrawOptions',
  PortfolioDetails = 'PortfolioDetails',
  HistoryList = 'HistoryList',
}

/** One product of the earn pages: a token that a provider offers on one network. */
export type EarnProductParams = {
  accountId: string
  indexedAccountId?: string
  networkId: string
  symbol: string
  provider: string
  vault?: string
}

/** `identity` names one of several positions; the page reads the figures itself. */
export type EarnActionParams = EarnProductParams & { identity?: string; onSuccess?: () => void }

export type ModalStakingParamList = {
  [EModalStakingRoutes.InvestmentDetails]: undefined
  [EModalStakingRoutes.Stake]: EarnActionParams
  [EModalStakingRoutes.Withdraw]: EarnActionParams
  [EModalStakingRoutes.ManagePosition]: Omit<EarnProductParams, 'accountId'> & { accountId?: string }
  [EModalStakingRoutes.Claim]: EarnActionParams
  [EModalStakingRoutes.ProtocolDetails]: Omit<EarnProductParams, 'accountId'> & { accountId?: string }
  [EModalStakingRoutes.ProtocolDetailsV2]:
    | (Omit<EarnProductParams, 'accountId'> & { accountId?: string })
    | EarnProtocolShareParams
  [EModalStakingRoutes.ProtocolDetailsV2Share]: EarnProtocolShareParams
  [EModalStakingRoutes.AssetProtocolList]: {
    symbol: string
    networkId?: string
    /** Only the protocols on `networkId`. */
    filter?: boolean
    accountId?: string
    indexedAccountId?: string
  }
  [EModalStakingRoutes.ClaimOptions]: EarnProductParams
  [EModalStakingRoutes.WithdrawOptions]: EarnProductParams
  [EModalStakingRoutes.PortfolioDetails]: Pick<
    EarnProductParams,
    'accountId' | 'networkId' | 'symbol' | 'provider'
  >
  [EModalStakingRoutes.HistoryList]: EarnProductParams & {
    /** Brings those that are on their way. */
    stakeTag?: string
    /** Only what the server calls so, such as "rebate". */
    filterType?: string
  }
}
