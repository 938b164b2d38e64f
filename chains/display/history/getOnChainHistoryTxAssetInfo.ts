/*
 * Resolves a key and address to one flat description, whichever table holds them: NFTs are looked
 * up first, then tokens, and an asset found in neither comes back with blank fields instead of an
 * error.
 */
import { nameNft } from '@shared/nfts/nameNft'
import type { OnChainHistoryNfts, OnChainHistoryTokens } from '@shared/types/onChainHistory'

export type HistoryAssetInfo = {
  name: string
  address: string
  symbol: string
  icon: string
  isNFT: boolean
  isNative: boolean
  price: string
  decimals: number
}

type Params = {
  key: string
  /** Empty for the native coin. */
  tokenAddress: string
  tokens?: OnChainHistoryTokens
  nfts?: OnChainHistoryNfts
}

/**
 * Undefined tells an unknown token from one with 0 decimals, a difference the flat description
 * loses, so takeMovedAmounts asks here before it counts.
 */
export const findHistoryToken = ({ key, tokenAddress, tokens = {} }: Omit<Params, 'nfts'>) =>
  tokens[key] ?? tokens[tokenAddress] ?? (tokenAddress === '' ? tokens.native : undefined)

/** The asset of a transfer or approval, from the tables that came with the server's history. */
export function getOnChainHistoryTxAssetInfo({
  key,
  tokenAddress,
  tokens = {},
  nfts = {},
}: Params): HistoryAssetInfo {
  const nft = nfts[key] ?? nfts[tokenAddress]
  if (nft) {
    // The symbol repeats the name only if the item's metadata has one.
    const name = nameNft(nft)
    return {
      name,
      symbol: nft.metadata?.name ? name : nft.collectionSymbol || '',
      icon: nft.metadata?.image || '',
      address: nft.collectionAddress,
      isNFT: true,
      isNative: false,
      price: '0',
      decimals: 0,
    }
  }

  const token = findHistoryToken({ key, tokenAddress, tokens })
  const info = token?.info
  return {
    name: info?.name ?? '',
    symbol: info?.symbol ?? '',
    icon: info?.logoURI || '',
    address: info?.address ?? '',
    isNFT: false,
    isNative: Boolean(info?.isNative),
    price: token?.price || '0',
    decimals: info?.decimals ?? 0,
  }
}
