import { useEffect, useEffectEvent } from 'react'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { useIsSeen } from '@kit/hooks/useIsSeen'
import {
  useSwapActions,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { useSwapAddressInfo } from './useSwapAddressInfo'

/** Balances change without a word, with every block. */
const refreshIntervalMs = 10_000

/** Keeps price and balance of one side's token up to date while somebody sees the form. */
export function useSwapSelectedTokenInfo(direction: ESwapDirectionType): void {
  const actions = useSwapActions()
  const isSeen = useIsSeen()
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const { accountInfo } = useSwapAddressInfo(direction)
  const [{ swapHistoryPendingList }] = useInAppNotificationAtom()
  const token = direction === ESwapDirectionType.FROM ? fromToken : toToken
  const account = accountInfo?.account
  const load = useEffectEvent(() => {
    if (!token || !accountInfo?.ready) return
    // What can't be loaded now comes the next time.
    const owner = { address: account?.address, accountId: account?.id }
    void actions.current.loadSwapSelectTokenDetail(direction, owner).catch(() => undefined)
  })
  useEffect(() => {
    if (!isSeen) return undefined
    load()
    const timer = setInterval(() => load(), refreshIntervalMs)
    return () => clearInterval(timer)
  }, [
    isSeen,
    token?.networkId,
    token?.contractAddress,
    account?.address,
    accountInfo?.ready,
    swapHistoryPendingList,
  ])
}
