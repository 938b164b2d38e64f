/*
 * Lists the approvals of an account and, in bulk mode, adds a footer to revoke the selected ones.
 * Approvals that came with the route go to `useKnownApprovals`, the loader asks for the account's
 * approvals, and `useSelectedApprovals` supplies the selection and what is done with it. Pressing
 * an entry opens its details.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ApprovalListView } from '@kit/components/ApprovalListView/ApprovalListView'
import { useApprovalLoader } from '@kit/components/ApprovalListView/useApprovalLoader'
import { useKnownApprovals } from '@kit/components/ApprovalListView/useKnownApprovals'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { ApprovalActions } from '../ApprovalActions'
import { useSelectedApprovals } from '../useSelectedApprovals'

type ApprovalListProps = ModalApprovalManagementParamList[EModalApprovalManagementRoutes.ApprovalList]

/** All approvals of an account, also on networks that its home page leaves out. */
export function ApprovalList({ isBulkRevokeMode = false, ...params }: ApprovalListProps) {
  const { accountId, networkId, indexedAccountId, approvals, tokenMap, contractMap } = params
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // Bulk mode begins with an empty selection. Otherwise undefined is passed, which stands for no
  // selection at all, not for an empty one.
  useKnownApprovals({ approvals, tokenMap, contractMap, selectedTokens: isBulkRevokeMode ? {} : undefined })
  const { hasFailed, reload } = useApprovalLoader({
    accountId,
    networkId,
    indexedAccountId,
    networksEnabledOnly: false,
  })
  // What remains in `selection` is spread into the footer, so the names this hook returns must
  // match the footer's props. The page's own confirm and cancel handlers are set after the spread
  // and win over it.
  const { revoke, openDetails, ...selection } = useSelectedApprovals({ accountId })
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_approval_manage_title })} />
      <Page.Body>
        <ApprovalListView
          isAllNetworks={networkHelpers.isAllNetwork({ networkId })}
          hasFailed={hasFailed}
          onRetry={reload}
          onPress={openDetails}
        />
      </Page.Body>
      {isBulkRevokeMode && (
        <ApprovalActions isBulkRevokeMode {...selection} onConfirm={revoke} onCancel={navigation.pop} />
      )}
    </Page>
  )
}
