import { useIntl } from 'react-intl'
import type { SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { TokenAmount } from '../../TokenAmount/TokenAmount'
import type { TxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

type ApprovedAmountProps = Omit<SizableTextProps, 'children'> & {
  info: TxActionTokenApproveInfo
  networkId: string
  hideValue?: boolean
  /** As in lists. */
  isRounded?: boolean
}

export function ApprovedAmount({ info, networkId, isRounded = false, ...props }: ApprovedAmountProps) {
  const { formatMessage } = useIntl()
  const { approveIsMax, approveAmount, approveSymbol: symbol, tokenAddress } = info
  const amount = approveIsMax
    ? formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })
    : approveAmount
  if (!isRounded) {
    return <TokenAmount {...props} amount={amount} token={{ symbol, address: tokenAddress, networkId }} />
  }
  return (
    <NumberSizeableTextWrapper formatter="balance" formatterOptions={{ tokenSymbol: symbol }} {...props}>
      {amount}
    </NumberSizeableTextWrapper>
  )
}
