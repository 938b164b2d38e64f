/*
 * Loads the fiat offer for a network and shares it with everything below, along with a way to find
 * the account's balance of a coin. Coins of the offer and of the wallet come from different
 * sources, so they are matched by network and address. The route may narrow the offer to certain
 * tokens and bring balances of its own, which go before those of the home page.
 */
import { createContext, use, useMemo, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useTokenListAtom, useTokenListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import type { FiatCryptoParams } from '@shared/routes'
import type { FiatOffer, FiatToken } from '@shared/types/fiatCrypto'

type TokenData = {
  /** Missing until it is there. */
  offer: FiatOffer | undefined
  /**
   * Undefined is possible too, so false is the only value that says loading has ended.
   */
  isLoading: boolean | undefined
  reload: () => unknown
  /** What the account has of a token, if that is known. */
  findBalance: (token: FiatToken) => string | undefined
}

const TokenDataContext = createContext<TokenData | undefined>(undefined)

/**
 * Throws outside a container, so callers can use the data without checking for it.
 */
export function useTokenData(): TokenData {
  const data = use(TokenDataContext)
  if (!data) throw new Error('Only within a TokenDataContainer')
  return data
}

type Place = { networkId: string; address: string }

/**
 * Letter case is ignored in addresses, as one source may write "0xAB" and another "0xab" for the
 * same token.
 */
const isSame = (one: Place, other: Place) =>
  one.networkId === other.networkId && one.address.toLowerCase() === other.address.toLowerCase()

/** Knows what can be bought and sold, and what the account on the home page has of it. */
export function TokenDataContainer({
  networkId,
  initialTokens: wanted,
  initialMap,
  children,
}: {
  networkId: string
  initialTokens?: FiatCryptoParams['tokens']
  initialMap?: FiatCryptoParams['map']
  children: ReactNode
}) {
  const [{ tokens: owned }] = useTokenListAtom()
  const [ownMap] = useTokenListMapAtom()
  const {
    result: offer,
    isLoading,
    run,
  } = usePromiseResult(() => backgroundApiProxy.serviceFiatCrypto.getTokensList({ networkId }), [networkId], {
    revalidateOnReconnect: true,
    watchLoading: true,
  })
  // Without wanted tokens the whole offer stays, while an empty list of them leaves none. The memo
  // spares the context's readers a render when nothing here has changed.
  const data = useMemo<TokenData>(
    () => ({
      offer: offer && {
        ...offer,
        tokens: offer.tokens.filter((token) => !wanted || wanted.some((other) => isSame(token, other))),
      },
      isLoading,
      reload: run,
      findBalance: (token) => {
        const { $key = '' } = owned.find((other) => isSame(token, other)) ?? {}
        // The choice is made for each token: one that the route's map lacks still gets its balance
        // from the home page's map.
        return (initialMap?.[$key] ?? ownMap[$key])?.balanceParsed
      },
    }),
    [offer, isLoading, run, wanted, owned, ownMap, initialMap],
  )
  return <TokenDataContext value={data}>{children}</TokenDataContext>
}
