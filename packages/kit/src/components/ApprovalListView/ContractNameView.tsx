import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Badge, SizableText, XStack, type SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useApprovalListViewContext } from './ApprovalListViewContext'
import { useContractName } from './useContractName'

type ContractNameViewProps = {
  address: string
  networkId: string
  nameStyleProps?: SizableTextProps
  isRiskContract?: boolean
  isInactiveApproval?: boolean
}

/** Who may move the tokens, and what speaks against letting them. */
export const ContractNameView = memo(function ContractNameView(props: ContractNameViewProps) {
  const { address: contractAddress, networkId, nameStyleProps, isRiskContract, isInactiveApproval } = props
  const { formatMessage } = useIntl()
  const { hideRiskBadge } = useApprovalListViewContext()
  const name = useContractName({ networkId, contractAddress })
  return (
    <XStack alignItems="center" columnGap="$1.5" flexWrap="wrap" minWidth={0}>
      <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1} {...nameStyleProps}>
        {name || formatMessage({ id: ETranslations.global_unknown })}
      </SizableText>
      {isRiskContract && !hideRiskBadge && (
        <Badge badgeType="critical" flexShrink={0}>
          {formatMessage({ id: ETranslations.global_risk })}
        </Badge>
      )}
      {isInactiveApproval && !hideRiskBadge && (
        <Badge badgeType="warning" flexShrink={0}>
          {formatMessage({ id: ETranslations.global_inactive })}
        </Badge>
      )}
    </XStack>
  )
})
