/*
 * Gives the amounts of one token tab, first from the token list already in memory and then from
 * the server. A fetched balance is kept in state and from then on wins over the list's. A fetch
 * that throws or tells no balance leaves the amounts as they are and only raises isOld. Fetches
 * are repeated by polling, on reconnecting, when a transaction changes its status and through
 * reload.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useIsTokenOld, useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { POLLING_INTERVAL_FOR_TOKEN } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountTokenValue, TokenDetail } from '@shared/types/serverToken'
import type { TokenTab } from './TokenTab'

type TokenAmounts = Pick<AccountTokenValue, 'balanceParsed' | 'fiatValue' | 'price24h'> & { price: string }

/** Nothing where the balance isn't told, which some tokens do. */
const readDetail = ({
  balanceParsed,
  fiatValue = '0',
  price,
  price24h,
}: TokenDetail): TokenAmounts | undefined =>
  balanceParsed === undefined ? undefined : { balanceParsed, fiatValue, price, price24h }

/** What the home page has shown, until there is news. */
export function useTokenAmounts({ accountId, networkId, token, isPart }: TokenTab): {
  /** Missing where nobody knows. */
  amounts: TokenAmounts | undefined
  /** The network didn't answer when it was last asked. */
  isOld: boolean
  reload: () => Promise<void>
} {
  // A tab that is only a part asks without a key and gets nothing from the list. Otherwise an
  // address type holding 1 of 3 would show 3 until the first fetch.
  const shown = useTokenValue({ $key: isPart ? undefined : token.$key })
  const isShownOld = useIsTokenOld(token)
  const contract = token.address
  const [told, setTold] = useState<TokenAmounts>()
  // Until a first fetch has ended there is no result, and the list's own word on its age stands
  // in.
  const { result: hasFailed = isShownOld, run } = usePromiseResult(
    async () => {
      const query = { accountId, networkId, contractList: [contract] }
      try {
        const [found] = await backgroundApiProxy.serviceToken.fetchTokensDetails(query)
        const amounts = found && readDetail(found)
        if (amounts) setTold(amounts)
        return Boolean(found && !amounts)
      } catch {
        return true
      }
    },
    [accountId, networkId, contract],
    { pollingInterval: POLLING_INTERVAL_FOR_TOKEN, revalidateOnReconnect: true },
  )
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => run())
  return {
    amounts: told ?? (shown && { ...shown, price: String(shown.price) }),
    isOld: hasFailed,
    reload: () => run(),
  }
}
