import { memo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ContractApproval } from '@shared/types/contractApproval'
import { useApprovalSelection } from './useApprovalSelection'

/** How many tokens a contract may move, and how many of them are selected. */
export const ApprovalTokenView = memo(function ApprovalTokenView({
  approval,
}: {
  approval: ContractApproval
}) {
  const { formatMessage } = useIntl()
  const selection = useApprovalSelection(approval)
  const total = approval.approvals.length
  const count = selection ? `${selection.selectedCount} / ${total}` : String(total)
  return (
    <SizableText size="$bodyMdMedium" fontVariant="tabular-nums" numberOfLines={1}>
      {formatMessage({ id: ETranslations.wallet_approval_token_count }, { count })}
    </SizableText>
  )
})
