import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { openUrlExternal } from '@shared/links/openUrl'
import type { EarnBanner } from '@shared/types/earn'
import { EarnNavigation } from '../earnUtils'
import { readProductHref } from './readProductHref'

export function useOpenBanner() {
  const navigation = useAppNavigation()
  return ({ href, hrefType }: EarnBanner) => {
    const product = href && hrefType === 'internal' ? readProductHref(href) : undefined
    if (product) return EarnNavigation.pushToEarnProtocolDetails(navigation, product)
    return href && openUrlExternal(href)
  }
}
