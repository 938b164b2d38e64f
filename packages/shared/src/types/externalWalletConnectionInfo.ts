/** How an account of an outside wallet is reached. One of the members is set. */
export type ExternalWalletConnectionInfo = {
  walletConnect?: {
    impl: string
    /** Empty until the connection is made. */
    topic: string
    isNewConnection?: boolean
    peerMeta?: {
      name: string
      url: string
      description: string
      icons: string[]
      redirect?: { universal?: string; native?: string }
    }
  }
  evmEIP6963?: { info: { uuid: string; name: string; icon: string; rdns: string } }
  /** `global` names the page's variable that holds the provider. */
  evmInjected?: { global: string; name: string; icon?: string }
}
