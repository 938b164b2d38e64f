import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useApprovalListAtom } from '@kit/states/jotai/contexts/approvalList'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ContractApproval } from '@shared/types/contractApproval'
import { ApprovalCounts } from './ApprovalCounts'

type ApprovalListHeaderProps = {
  accountId: string
  networkId: string
  /** Gets those that the notice is about, the risky ones first. */
  onView: (params: { approvals: ContractApproval[] }) => unknown
}

const { serviceApproval } = backgroundApiProxy

const chooseText = ({ hasRisky, hasInactive }: { hasRisky: boolean; hasInactive: boolean }) => {
  if (hasRisky && hasInactive) return ETranslations.wallet_approval_alert_title_summary
  return hasRisky
    ? ETranslations.wallet_approval_risky_suggestion_title
    : ETranslations.wallet_approval_inactive_suggestion_title
}

/** Says how many approvals are better taken back. Once closed, it stays away for a while. */
export function ApprovalListHeader({ accountId, networkId, onView }: ApprovalListHeaderProps) {
  const { formatMessage } = useIntl()
  const [{ approvals }] = useApprovalListAtom()
  const account = { accountId, networkId }
  const { result: due } = usePromiseResult(async () => {
    const [isRiskDue, isInactiveDue] = await Promise.all([
      serviceApproval.shouldShowRiskApprovalsAlert(account),
      serviceApproval.shouldShowInactiveApprovalsAlert(account),
    ])
    return { isRiskDue, isInactiveDue }
  }, [accountId, networkId])
  const risky = due?.isRiskDue ? approvals.filter(({ isRiskContract }) => isRiskContract) : []
  const inactive = due?.isInactiveDue ? approvals.filter(({ isInactiveApproval }) => isInactiveApproval) : []
  const [hasRisky, hasInactive] = [risky.length > 0, inactive.length > 0]
  if (!hasRisky && !hasInactive) return null

  const close = async () => {
    if (hasRisky) await serviceApproval.updateRiskApprovalsAlertConfig(account)
    if (hasInactive) await serviceApproval.updateInactiveApprovalsAlertConfig(account)
  }
  return (
    <Alert
      mx="$5"
      my="$2"
      type={hasRisky ? 'danger' : 'warning'}
      icon="ErrorOutline"
      title={formatMessage({ id: ETranslations.wallet_revoke_suggestion })}
      description={
        <ApprovalCounts
          size="$bodyMd"
          textId={chooseText({ hasRisky, hasInactive })}
          riskyNumber={risky.length}
          inactiveNumber={inactive.length}
        />
      }
      action={{
        primary: formatMessage({ id: ETranslations.global_view }),
        onPrimaryPress: () => onView({ approvals: [...risky, ...inactive] }),
      }}
      closable
      onClose={close}
    />
  )
}
