import { useEffect } from 'react'
import { perpsActiveAssetAtom, usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { useHyperliquidActions } from '@kit/states/jotai/contexts/perps'

/** Shows a market at once by what is stored, and then by what the exchange says. */
export function useLoadMarkets(): void {
  const actions = useHyperliquidActions()
  const [{ connected: isConnected }] = usePerpsNetworkStatusAtom()
  useEffect(() => {
    const showMarket = async () => {
      const { coin } = await perpsActiveAssetAtom.get()
      await actions.current.changeActiveAsset({ coin })
    }
    const load = async () => {
      await showMarket()
      await actions.current.loadMarkets()
      await showMarket()
    }
    // Offline, what is stored has to do.
    load().catch(() => undefined)
  }, [actions, isConnected])
}
