import { usePerpsActiveAssetCtxAtom } from '@background/states/atoms'
import { usePerpSession } from '../../hooks/usePerpSession'

/** Whether the shown market's figures aren't there yet, or stand still. */
export function useTickerBarIsLoading(): boolean {
  const { isReady } = usePerpSession()
  const [active] = usePerpsActiveAssetCtxAtom()
  return !isReady || Number.parseFloat(active?.ctx.markPrice ?? '0') === 0
}
