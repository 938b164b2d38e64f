import { useIntl } from 'react-intl'
import { Address } from '@kit/components/Address/Address'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { SwapApproveAllowanceSelectContainer } from './SwapApproveAllowanceSelectContainer'

/** Who may take how much of the paid token, where the order needs an approval. */
export function ApprovalTerms({ order, hasBegun }: { order: SwapOrder; hasBegun: boolean }) {
  const { formatMessage } = useIntl()
  const { quote, swapType } = order
  const { fromTokenInfo: fromToken, allowanceResult } = quote
  const isLimit = swapType === ESwapTabSwitchType.LIMIT
  if (!allowanceResult) return null
  return (
    <>
      <PreSwapInfoItem
        flexWrap="wrap"
        title={formatMessage({ id: ETranslations.swap_review_approved_amount })}
        popoverContent={
          isLimit && toDecimal(allowanceResult.amount).gt(toDecimal(quote.fromAmount))
            ? formatMessage({ id: ETranslations.limit_approval_of_all })
            : undefined
        }
        value={
          <SwapApproveAllowanceSelectContainer
            allowanceResult={allowanceResult}
            fromTokenSymbol={fromToken.symbol}
            disabled={hasBegun}
          />
        }
      />
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.swap_review_spender })}
        value={
          <Address
            address={allowanceResult.allowanceTarget}
            networkId={fromToken.networkId}
            textAlign="right"
          />
        }
      />
    </>
  )
}
