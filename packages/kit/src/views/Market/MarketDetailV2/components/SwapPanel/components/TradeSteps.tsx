import { useIntl } from 'react-intl'
import { SwapStepList } from '@kit/components/SwapStepList/SwapStepList'
import { ESwapApproveTransactionStatus, ESwapStepStatus, ESwapStepType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { MarketTrade } from '../hooks/useMarketTrade'

const { PENDING, READY, SUCCESS } = ESwapStepStatus

/** Where a trade takes an approval first: that it is only the first step, and how far it is. */
export function TradeSteps({ trade }: { trade: MarketTrade }) {
  const { formatMessage } = useIntl()
  const { approval, offer, isBuy, paymentAmount } = trade
  const needsApproval = offer.quote?.allowanceResult !== undefined
  const isOfAmount = toDecimal(approval?.amount).eq(toDecimal(paymentAmount))
  if (!needsApproval && !isOfAmount) return null
  const isApproved = !needsApproval && approval?.status === ESwapApproveTransactionStatus.SUCCESS
  const approvalStatus = trade.isApproving ? PENDING : READY
  const token = cleanTokenSymbol(trade.fromToken?.symbol ?? '')
  return (
    <SwapStepList
      steps={[
        {
          type: ESwapStepType.APPROVE_TX,
          status: isApproved ? SUCCESS : approvalStatus,
          stepTitle: formatMessage({ id: ETranslations.swap_page_approve_button }, { token }),
        },
        {
          type: ESwapStepType.SEND_TX,
          status: trade.isBuilding ? PENDING : READY,
          stepTitle: formatMessage({ id: isBuy ? ETranslations.global_buy : ETranslations.global_sell }),
        },
      ]}
    />
  )
}
