export enum ETabEarnRoutes {
  EarnHome = 'EarnHome',
  EarnProtocols = 'EarnProtocols',
  EarnProtocolDetails = 'EarnProtocolDetails',
  EarnProtocolDetailsShare = 'EarnProtocolDetailsShare',
}

/** A protocol as a shared link names it: the network by its name. */
export type EarnProtocolShareParams = { network: string; symbol: string; provider: string; vault?: string }

export type TabEarnParamList = {
  [ETabEarnRoutes.EarnHome]: { tab?: string } | undefined
  /** `logoURI` comes encoded as a part of an address. */
  [ETabEarnRoutes.EarnProtocols]: { symbol: string; filterNetworkId?: string; logoURI?: string }
  [ETabEarnRoutes.EarnProtocolDetails]: {
    networkId: string
    symbol: string
    provider: string
    vault?: string
  }
  [ETabEarnRoutes.EarnProtocolDetailsShare]: EarnProtocolShareParams
}
