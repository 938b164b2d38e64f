/*
 * Polls the holders of one token and gives each of them a share in percent. The list comes from
 * the background service, fdv and price from the token's detail, and one memo joins them, so a new
 * price changes the shares without another request.
 */
import { useMemo, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAnswer } from '@kit/hooks/useAnswer'
import { POLLING_INTERVAL_FOR_MARKET_LIST } from '@shared/constants/polling'
import type { MarketHolder } from '@shared/types/marketToken'
import { measureShare, type TokenWorth } from './measureShare'
import { useTokenDetail } from './useTokenDetail'

export type MarketHolderItem = MarketHolder & { percentage?: string }

type HoldersOf = { tokenAddress: string; networkId: string }

export function useMarketHolders({ tokenAddress, networkId }: HoldersOf) {
  const { tokenDetail } = useTokenDetail()
  // Set during render, below, and only when a figure differs from the kept one; without that
  // comparison the renders would not end.
  const [worth, setWorth] = useState<TokenWorth>()
  const { fdv, price } = tokenDetail ?? {}
  // What is missing for a moment was still true a moment ago.
  if (fdv && price && (fdv !== worth?.fdv || price !== worth.price)) setWorth({ fdv, price })

  const { answer, refresh, ...state } = useAnswer(
    () => backgroundApiProxy.serviceMarketV2.fetchMarketTokenHolders({ tokenAddress, networkId }),
    [tokenAddress, networkId],
    { pollingInterval: POLLING_INTERVAL_FOR_MARKET_LIST },
  )
  // With fdv 1000 and price 2 there are 500 tokens, so an amount of 5 becomes 1.00.
  const holders = useMemo(
    () =>
      (answer?.list ?? []).map((holder): MarketHolderItem => ({
        ...holder,
        percentage: measureShare(holder.amount, worth),
      })),
    [answer, worth],
  )
  return { ...state, holders, fetchHolders: refresh, onRefresh: refresh }
}
