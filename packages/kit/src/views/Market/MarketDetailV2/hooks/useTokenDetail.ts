/*
 * Gathers what the views need to know of a token. An own token of the page replaces detail,
 * address, network and native flag together, so these are not mixed with the store's; isLoading
 * and websocketConfig come from the store either way.
 */
import {
  useIsNativeAtom,
  useNetworkIdAtom,
  useTokenAddressAtom,
  useTokenDetailAtom,
  useTokenDetailLoadingAtom,
  useTokenDetailWebsocketAtom,
} from '@kit/states/jotai/contexts/marketV2'
import { useOwnToken } from '../TokenPage'

/** The page's own token; outside of a page, the one that was opened last. */
export function useTokenDetail() {
  const [tokenDetail] = useTokenDetailAtom()
  const [isLoading] = useTokenDetailLoadingAtom()
  const [tokenAddress] = useTokenAddressAtom()
  const [networkId] = useNetworkIdAtom()
  const [isNative] = useIsNativeAtom()
  const [websocketConfig] = useTokenDetailWebsocketAtom()
  const shown = useOwnToken() ?? { tokenDetail, tokenAddress, networkId, isNative }
  return { ...shown, isLoading, websocketConfig, isReady: !isLoading && shown.tokenDetail !== undefined }
}
