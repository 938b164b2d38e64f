import { useEffect, useMemo, useRef, type RefObject } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsTradesHistoryDataAtom } from '@background/states/atoms'
import type { ChartHandle } from '../../ChartFrame'
import { MESSAGE_TYPES, type TradeMark } from '../../page/chartMessages'
import { listMarks, planMarksUpdate } from '../planMarksUpdate'

/** Marks the user's trades in a coin on its chart. Gives what answers the page when it asks for them. */
export function useTradeMarks({
  symbol,
  userAddress,
  webRef,
}: {
  symbol: string
  userAddress?: string
  webRef: RefObject<ChartHandle | null>
}): () => void {
  const [{ fills, accountAddress }] = usePerpsTradesHistoryDataAtom()
  useEffect(() => {
    // Without them the chart has no marks.
    if (userAddress)
      backgroundApiProxy.serviceHyperliquid.loadTradesHistory(userAddress).catch(() => undefined)
  }, [userAddress])

  const marks = useMemo(
    () => (userAddress && accountAddress === userAddress ? listMarks(fills, symbol) : []),
    [fills, accountAddress, userAddress, symbol],
  )
  /** Missing until the page has asked. */
  const shown = useRef<readonly TradeMark[]>(undefined)
  useEffect(() => {
    const update = shown.current && planMarksUpdate(shown.current, marks)
    if (!update) return
    shown.current = marks
    webRef.current?.sendMessageViaInjectedScript({ type: MESSAGE_TYPES.MARKS_UPDATE, payload: update })
  }, [marks, webRef])

  return () => {
    shown.current = marks
    webRef.current?.sendMessageViaInjectedScript({ type: MESSAGE_TYPES.MARKS_RESPONSE, payload: { marks } })
  }
}
