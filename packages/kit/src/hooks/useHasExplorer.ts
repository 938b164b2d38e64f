import { useNetwork } from './useNetwork'
import { useVaultSettings } from './useVaultSettings'

/** Test chains and many of the user's own networks have no page to look things up on. */
export function useHasExplorer(query: { networkId?: string }): boolean {
  const { explorerURL } = useNetwork(query) ?? {}
  const { hideBlockExplorer } = useVaultSettings(query) ?? {}
  return Boolean(explorerURL) && !hideBlockExplorer
}
