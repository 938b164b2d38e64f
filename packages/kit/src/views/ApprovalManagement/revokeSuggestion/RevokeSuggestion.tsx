/*
 * Shows the approvals that the route brought along, and lets the user revoke those that stay
 * selected. The approvals go to useKnownApprovals with everything selected, while
 * useSelectedApprovals reads the current selection from the store and supplies the actions.
 * Showing the page and confirming are both logged, with the same autoShow flag.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ApprovalListView } from '@kit/components/ApprovalListView/ApprovalListView'
import { buildToggleSelectAllTokensMap } from '@kit/components/ApprovalListView/approvalSelection'
import { useKnownApprovals } from '@kit/components/ApprovalListView/useKnownApprovals'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { ApprovalActions } from '../ApprovalActions'
import { useSelectedApprovals } from '../useSelectedApprovals'
import { RevokeSuggestionHeader } from './RevokeSuggestionHeader'

type RevokeSuggestionProps = ModalApprovalManagementParamList[EModalApprovalManagementRoutes.RevokeSuggestion]

/** The approvals that are better taken back, all of them selected. */
export function RevokeSuggestion(params: RevokeSuggestionProps) {
  const { accountId, networkId, approvals, tokenMap, contractMap, autoShow = false } = params
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // Each approval counts once, however many tokens it has. Those not marked as a risk contract
  // count as inactive: 5 approvals with 2 risky ones leave 3.
  const riskyNumber = approvals.filter(({ isRiskContract }) => isRiskContract).length
  const inactiveNumber = approvals.length - riskyNumber
  useKnownApprovals({
    approvals,
    tokenMap,
    contractMap,
    selectedTokens: buildToggleSelectAllTokensMap({ approvals, toggle: true }),
  })
  // What remains in selection goes to ApprovalActions as it is, so a new field returned by the
  // hook also becomes a prop there.
  const { revoke, openDetails, ...selection } = useSelectedApprovals({ accountId })
  const { revokeSuggestion } = defaultLogger.approval
  // The dependencies are plain values besides the logger, so a render with the same counts doesn't
  // log the page again.
  useEffect(() => {
    revokeSuggestion.revokeSuggestionShow({ autoShow, riskyNumber, inactiveNumber })
  }, [revokeSuggestion, autoShow, riskyNumber, inactiveNumber])

  // The click is logged before revoke runs, so it counts even where revoke stops at a watched
  // account. The number is that of the current selection, not of all that was suggested.
  const confirm = () => {
    revokeSuggestion.revokeSuggestionClick({ autoShow, revokeCount: selection.selectedCount })
    return revoke()
  }
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_revoke_suggestion })} />
      <Page.Body>
        <ApprovalListView
          isAllNetworks={networkHelpers.isAllNetwork({ networkId })}
          onPress={openDetails}
          header={<RevokeSuggestionHeader riskyNumber={riskyNumber} inactiveNumber={inactiveNumber} />}
        />
      </Page.Body>
      <ApprovalActions isBulkRevokeMode {...selection} onConfirm={confirm} onCancel={navigation.pop} />
    </Page>
  )
}
