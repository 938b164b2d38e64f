import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { POLLING_INTERVAL_FOR_TOKEN } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountTokenValue, TokenDetail } from '@shared/types/serverToken'
import type { TokenTab } from './TokenTab'

type TokenAmounts = Pick<AccountTokenValue, 'balanceParsed' | 'fiatValue' | 'price24h'> & { price: string }

const readDetail = ({
  balanceParsed = '0',
  fiatValue = '0',
  price,
  price24h,
}: TokenDetail): TokenAmounts => ({
  balanceParsed,
  fiatValue,
  price,
  price24h,
})

/** What the home page has shown, until there is news. Missing where nobody knows. */
export function useTokenAmounts({ accountId, networkId, token }: TokenTab): TokenAmounts | undefined {
  const shown = useTokenValue({ $key: token.$key })
  const contract = token.address
  const { result, run } = usePromiseResult(
    async () => {
      const query = { accountId, networkId, contractList: [contract] }
      // The amounts that are shown stay.
      const details = await backgroundApiProxy.serviceToken.fetchTokensDetails(query).catch(() => [])
      return details[0]
    },
    [accountId, networkId, contract],
    { pollingInterval: POLLING_INTERVAL_FOR_TOKEN, revalidateOnReconnect: true },
  )
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => run())
  if (result) return readDetail(result)
  return shown && { ...shown, price: String(shown.price) }
}
