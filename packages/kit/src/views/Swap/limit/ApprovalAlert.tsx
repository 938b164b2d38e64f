import { useIntl } from 'react-intl'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { Alert } from '@components/index'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { readLimitOrder } from './readLimitOrder'

/** Warns of an approval that neither the order nor those that are open explain. */
export function ApprovalAlert({ quote }: { quote: SwapQuoteResult }) {
  const { formatMessage } = useIntl()
  const [{ swapLimitOrders }] = useInAppNotificationAtom()
  const { fromTokenInfo: token, fromAmount, allowanceResult } = quote
  if (!allowanceResult) return null
  const paid = swapLimitOrders
    .filter(
      ({ status, fromTokenInfo: { networkId, contractAddress } }) =>
        status === ESwapLimitOrderStatus.OPEN &&
        networkId === token.networkId &&
        contractAddress.toLowerCase() === token.contractAddress.toLowerCase(),
    )
    .map(readLimitOrder)
    .reduce((sum, { from, sold }) => sum.plus(from).minus(sold), toDecimal(fromAmount))
  if (toDecimal(allowanceResult.amount).lte(paid)) return null
  return <Alert type="warning" title={formatMessage({ id: ETranslations.limit_approval_too_high })} />
}
