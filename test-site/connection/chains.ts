/** The chain of a local start. Its coins are worth nothing, so this site asks for no others. */
export const testChainId = 31_337

const names: Record<number, string> = {
  1: 'Ethereum',
  10: 'OP Mainnet',
  56: 'BNB Chain',
  137: 'Polygon',
  8453: 'Base',
  42_161: 'Arbitrum One',
  43_114: 'Avalanche',
  [testChainId]: 'Local test chain',
}

export const nameChain = (chainId: number): string => names[chainId] ?? `network ${chainId}`
