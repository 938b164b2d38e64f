import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { readLimitOrder } from './readLimitOrder'
import { useLimitOrders } from './useLimitOrders'

type HigherApprovalProps = { quote: SwapQuoteResult; approved: string }

function HigherApproval({ quote: { fromTokenInfo: token, fromAmount }, approved }: HigherApprovalProps) {
  const { formatMessage } = useIntl()
  // Looks anew: another device may have placed some.
  const { orders } = useLimitOrders()
  const paid = orders
    .filter(
      ({ status, fromTokenInfo: { networkId, contractAddress } }) =>
        status === ESwapLimitOrderStatus.OPEN &&
        networkId === token.networkId &&
        contractAddress.toLowerCase() === token.contractAddress.toLowerCase(),
    )
    .map(readLimitOrder)
    .reduce((sum, { from, sold }) => sum.plus(from).minus(sold), toDecimal(fromAmount))
  if (toDecimal(approved).lte(paid)) return null
  return <Alert type="warning" title={formatMessage({ id: ETranslations.limit_approval_too_high })} />
}

/** Warns of an approval that neither the order nor those that are open explain. */
export function ApprovalAlert({ quote }: { quote: SwapQuoteResult }) {
  const { amount: approved } = quote.allowanceResult ?? {}
  if (approved === undefined || toDecimal(approved).lte(toDecimal(quote.fromAmount))) return null
  return <HigherApproval quote={quote} approved={approved} />
}
