import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAssetAtom,
  usePerpsCandlesWebviewReloadHookAtom,
} from '@background/states/atoms'
import { TradingViewPerpsV2 } from '@kit/components/TradingView/TradingViewPerpsV2'

/** The chart of the market that is shown. It fills the space it is given. */
export function PerpCandles() {
  const [{ coin }] = usePerpsActiveAssetAtom()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [{ reloadHook }] = usePerpsCandlesWebviewReloadHookAtom()
  if (reloadHook <= 0 || !coin) return null
  return (
    <TradingViewPerpsV2
      webviewKey={String(reloadHook)}
      userAddress={accountAddress ?? undefined}
      symbol={coin}
    />
  )
}
