/*
 * Builds the breadcrumb of a product page and, along the way, finds out which protocols take the
 * same token. The trail has two steps, or three when there is a list worth going back to. The
 * protocol list is also returned, so the page can use it without a second request.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { BreadcrumbProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { StakeProtocolListItem } from '@shared/types/earn'
import type { EarnTokenInfo } from '../../Staking/components/ProtocolDetails/earnActionContext'
import { EarnNavigation } from '../earnUtils'

type ProductParams = { symbol: string; provider: string; tokenInfo: EarnTokenInfo | undefined }

/** From the earn home to a product, over the list of those that take the same token. */
export function useProtocolDetailBreadcrumb({ symbol, provider, tokenInfo }: ProductParams): {
  breadcrumbProps: BreadcrumbProps
  hasMultipleProtocols: boolean
  protocolList: StakeProtocolListItem[]
} {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // No symbol, a failed request and one still running all give an empty list, so the trail starts
  // short and may grow when the answer comes.
  const { result: protocolList = [] } = usePromiseResult(
    async () => (symbol ? backgroundApiProxy.serviceStaking.getProtocolList({ symbol }).catch(() => []) : []),
    [symbol],
  )
  const hasMultipleProtocols = protocolList.length > 1
  const logoURI = tokenInfo?.token?.logoURI
  // The image address is encoded because it travels as a route parameter.
  const openList = () =>
    EarnNavigation.pushToEarnProtocols(navigation, {
      symbol,
      logoURI: logoURI && encodeURIComponent(logoURI),
    })
  const home = {
    label: formatMessage({ id: ETranslations.global_earn }),
    onClick: () => EarnNavigation.popToEarnHome(navigation),
  }
  // The list page is given the logo, so its step waits for the token info as well. With one
  // protocol, the symbol is the last step and has no click handler.
  const items =
    hasMultipleProtocols && logoURI
      ? [
          home,
          { label: symbol, onClick: openList },
          { label: earnHelpers.getEarnProviderName({ providerName: provider }) },
        ]
      : [home, { label: symbol }]
  return { breadcrumbProps: { items }, hasMultipleProtocols, protocolList }
}
