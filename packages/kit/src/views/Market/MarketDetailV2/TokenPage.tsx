import { createContext, use, useState, type ReactNode } from 'react'
import { useTokenDetailAtom } from '@kit/states/jotai/contexts/marketV2'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketTokenDetail } from '@shared/types/marketToken'

export type TokenPlace = {
  networkId: string
  /** Empty for the network's coin. */
  tokenAddress: string
  isNative: boolean
}

type OwnToken = TokenPlace & { tokenDetail: MarketTokenDetail | undefined }

const OwnTokenContext = createContext<OwnToken | undefined>(undefined)

/** Missing outside of a token's page. */
export const useOwnToken = () => use(OwnTokenContext)

/**
 * The store has the figures of whichever token was opened last, also while the page of another one lies beneath. What
 * stands in here gets those of its own token and no other. Draw it with a key: a page never turns into another's,
 * nor into one with another currency.
 */
export function TokenPage({ children, ...place }: TokenPlace & { children: ReactNode }) {
  const [stored] = useTokenDetailAtom()
  // Of an earlier page, perhaps in another currency.
  const [older] = useState(stored)
  const [own, setOwn] = useState<MarketTokenDetail>()
  const { networkId: chainId, tokenAddress: contractAddress } = place
  const isOwn =
    stored &&
    getWatchListKey({ chainId: stored.networkId, contractAddress: stored.address }) ===
      getWatchListKey({ chainId, contractAddress })
  if (isOwn && stored !== own && stored !== older) setOwn(stored)
  return <OwnTokenContext value={{ ...place, tokenDetail: own }}>{children}</OwnTokenContext>
}
