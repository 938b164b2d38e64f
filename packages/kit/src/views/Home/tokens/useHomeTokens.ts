import { useEffect, useLayoutEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom, useSettingsPersistAtom } from '@background/states/atoms'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import { useTokenListActions } from '@kit/states/jotai/contexts/tokenList'
import { POLLING_INTERVAL_FOR_TOKEN } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { createTokenLoader } from './createTokenLoader'

/**
 * Keeps the token lists up to date while the page is seen. Those of another account are loaded at once, as other pages
 * read them.
 */
export function useHomeTokens({ account }: { account: HomeAccount }): {
  /** No network answered when it was last asked. */
  hasFailed: boolean
  /** Why, where that can be told in words for the user. */
  reason?: string
  reload: () => Promise<void>
} {
  const lists = useTokenListActions().current
  const [, showWorth] = useAccountWorthAtom()
  const [loader] = useState(() => createTokenLoader({ lists, showWorth }))
  // Not its sign, which several can share.
  const currency = useSettingsPersistAtom()[0].currencyInfo.id
  const [isLocked] = useAppIsLockedAtom()

  // Before the new account is seen.
  useLayoutEffect(() => loader.prepare({ account, currency }), [loader, account, currency])
  useEffect(() => loader.end, [loader])
  const isOpen = useIsMounted()
  useEffect(
    () => () => {
      // A page that goes may have been replaced by then: the requests are those of the next one.
      if (isOpen()) void backgroundApiProxy.serviceToken.abortFetchAccountTokens()
    },
    [isOpen, loader, account, currency],
  )

  const { result, run } = usePromiseResult(
    () =>
      loader.load(account).then(
        () => ({ hasFailed: false }),
        (error: unknown) => ({
          hasFailed: true,
          reason: readErrorFields(error).key && getErrorText(error),
        }),
      ),
    [loader, account, currency],
    {
      initResult: { hasFailed: false },
      checkIsFocused: isLocked,
      pollingInterval: POLLING_INTERVAL_FOR_TOKEN,
      revalidateOnReconnect: true,
    },
  )
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.AccountDataUpdate, reload)
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  return { ...result, reload }
}
