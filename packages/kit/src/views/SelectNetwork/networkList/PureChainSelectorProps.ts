import type { ServerNetwork } from '@shared/types/serverNetwork'

export type PureChainSelectorProps = {
  /** Missing until they are loaded. */
  networks?: ServerNetwork[]
  title?: string
  /** Shown as the chosen one. */
  networkId?: string
  onPressItem?: (network: ServerNetwork) => unknown
  /** Shown beneath the others, and can't be chosen. */
  unavailable?: ServerNetwork[]
  /** In sections; else all in the order given. */
  grouped?: boolean
  recentNetworksEnabled?: boolean
}
