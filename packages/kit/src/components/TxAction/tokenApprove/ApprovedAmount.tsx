import { useIntl } from 'react-intl'
import type { SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import type { TxActionTokenApproveInfo } from './getTxActionTokenApproveInfo'

type ApprovedAmountProps = Omit<SizableTextProps, 'children'> & {
  info: TxActionTokenApproveInfo
  hideValue?: boolean
}

export function ApprovedAmount({ info, ...props }: ApprovedAmountProps) {
  const { formatMessage } = useIntl()
  return (
    <NumberSizeableTextWrapper
      formatter="balance"
      formatterOptions={{ tokenSymbol: info.approveSymbol }}
      {...props}
    >
      {info.approveIsMax
        ? formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })
        : info.approveAmount}
    </NumberSizeableTextWrapper>
  )
}
