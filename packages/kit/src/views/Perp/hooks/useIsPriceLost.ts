import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { useIsPriceLive } from './useIsPriceLive'

/** Whether to say that the exchange can't be reached. Who has just opened the page only waits for the first prices. */
export function useIsPriceLost(): boolean {
  const [{ isLost = false }] = usePerpsNetworkStatusAtom()
  const isLive = useIsPriceLive()
  const isLate = useIsLate(!isLive, ANSWER_PATIENCE_MS)
  return !isLive && (isLost || isLate)
}
