/** What the swap server offers on a network. */
export type ServerSwapNetwork = {
  networkId: string
  /** The tokens that a form begins with. */
  defaultSelectToken?: { from?: string; to?: string }[]
  /** Bridges lead from here to other networks. */
  supportCrossChainSwap?: boolean
  supportSingleSwap?: boolean
  supportLimit?: boolean
}

/** The same with the names that the app knows the network by. */
export type SwapNetwork = ServerSwapNetwork & {
  name: string
  symbol: string
  shortcode: string
  logoURI: string
  /** Stands for all of them in a choice of networks. */
  isAllNetworks?: boolean
}
