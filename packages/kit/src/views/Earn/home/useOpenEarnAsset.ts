import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EarnAvailableAsset } from '@shared/types/earn'
import { EarnNavigation } from '../earnUtils'

type OpenedAsset = Pick<EarnAvailableAsset, 'symbol' | 'logoURI' | 'protocols'>

/** Opens the product that takes the token, or the choice where there are several. */
export function useOpenEarnAsset() {
  const navigation = useAppNavigation()
  return async ({ symbol, logoURI, protocols }: OpenedAsset) => {
    defaultLogger.staking.page.selectAsset({ tokenSymbol: symbol })
    if (protocols.length === 1) {
      await EarnNavigation.pushToEarnProtocolDetails(navigation, { ...protocols[0], symbol })
    } else {
      EarnNavigation.pushToEarnProtocols(navigation, {
        symbol,
        logoURI: logoURI && encodeURIComponent(logoURI),
      })
    }
  }
}
