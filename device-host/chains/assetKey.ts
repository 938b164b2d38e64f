/** Finds an asset of a history reply in its `tokens` or `nfts`. */
export const assetKey = ({
  networkId,
  contract,
  tokenId,
}: {
  networkId: string
  contract: string
  tokenId?: string
}): string => [networkId, contract, ...(tokenId === undefined ? [] : [tokenId])].join('_')
