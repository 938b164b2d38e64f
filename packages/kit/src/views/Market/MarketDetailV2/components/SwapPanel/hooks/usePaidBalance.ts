/*
 * Polls one token's balance for one account, and asks again when the list of pending swaps
 * changes. An answer is stored under the key it was asked with, and handed out only while that key
 * is the current one.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

const pollingInterval = 5000

type Owner = { id: string; address: string }

/** What the account has of the token that pays, in token units. Where no answer comes, it stays as it was. */
export function usePaidBalance(token: SwapPresetToken | undefined, account: Owner | undefined) {
  const [{ swapHistoryPendingList }] = useInAppNotificationAtom()
  const [known, setKnown] = useState<{ key: string; balance: string }>()
  const { networkId = '', contractAddress = '' } = token ?? {}
  const key = token && account && [networkId, contractAddress, account.id, account.address].join(' ')
  const { result } = usePromiseResult(
    async () => {
      if (!key || !account) return undefined
      const [detail] = await backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
        networkId,
        contractAddress,
        accountId: account.id,
        accountAddress: account.address,
      })
      // A missing balance isn't turned into zero, so the one known before stays.
      return detail?.balanceParsed === undefined ? undefined : { key, balance: detail.balanceParsed }
    },
    [key, swapHistoryPendingList],
    { pollingInterval },
  )
  // Setting state while rendering makes React render again at once. The comparison with what is
  // known keeps that from looping.
  if (result && result !== known) setKnown(result)
  return key && known?.key === key ? known.balance : undefined
}
