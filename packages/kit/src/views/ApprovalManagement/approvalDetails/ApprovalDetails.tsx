/*
 * Shows one contract with a row for each token it may move, and works in two ways. Without
 * `selection`, each row has a revoke button that builds a revocation and leads to the transaction
 * confirmation. With it, rows have checkboxes and a footer, and the choice is kept in local state
 * until confirming hands it to the caller. Token details come from the map in the route's params,
 * looked up by network and token address.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { buildSelectedTokenKey, buildTokenMapKey } from '@kit/components/ApprovalListView/approvalKeys'
import {
  buildToggleSelectAllTokensMap,
  checkIsSelectAllTokens,
  type SelectedTokens,
} from '@kit/components/ApprovalListView/approvalSelection'
import { useKnownApprovals } from '@kit/components/ApprovalListView/useKnownApprovals'
import { Section } from '@kit/components/Section/Section'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { KelvraError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { ApprovalActions } from '../ApprovalActions'
import { checkMayRevoke } from '../checkMayRevoke'
import { buildRevocation } from '../prepareRevocations'
import { ApprovedTokenRow } from './ApprovedTokenRow'
import { ContractFacts } from './ContractFacts'

type ApprovalDetailsProps = ModalApprovalManagementParamList[EModalApprovalManagementRoutes.ApprovalDetails]

/** What one contract may move. Each token can be revoked or, for a run of revocations, selected. */
export function ApprovalDetails({ approval, tokenMap, contractMap, selection }: ApprovalDetailsProps) {
  const { accountId, networkId } = approval
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { navigationToTxConfirm } = useSignatureConfirm({ accountId, networkId })
  // Starts from the caller's selection, but each change makes a new map. The caller's own map
  // stays as it was, and leaving by cancel drops the changes.
  const [selectedTokens, setSelectedTokens] = useState<SelectedTokens>(selection?.selectedTokens ?? {})
  // One address serves the whole page: any value disables all the rows, and only the row with that
  // token address shows a spinner.
  const [revokedAddress, setRevokedAddress] = useState<string>()
  useKnownApprovals({ tokenMap, contractMap })

  // Runs in a fixed order: permission, lock, search for a waiting duplicate, confirmation, release
  // of the lock.
  const revoke = async (tokenInfo: TokenInfo) => {
    // Comes before the lock, so a refusal leaves the buttons usable.
    if (!checkMayRevoke({ accountId })) return
    setRevokedAddress(tokenInfo.address)
    const approveInfo = buildRevocation({ approval, tokenInfo })
    await tryWithToast(async () => {
      const { serviceJournal } = backgroundApiProxy
      // Asks whether an approval like this one is already waiting for the same account and
      // network. If so, the error is thrown before the confirmation opens, and no second
      // transaction is offered.
      if (await serviceJournal.findWaitingApproval({ accountId, networkId, approveInfo })) {
        throw new KelvraError({ key: ETranslations.global_waits_for_payment })
      }
      await navigationToTxConfirm({ approvesInfo: [approveInfo], sameModal: true })
      // Until the confirmation covers the buttons.
      await wait(1000)
    })
    // Has to come last. Released any sooner, the buttons would take a second press while the
    // confirmation is still opening.
    setRevokedAddress(undefined)
  }
  // The helpers take a list of approvals, so this page passes its single contract as a list of
  // one. The count and the state of the box therefore concern this contract alone.
  const { isSelectAllTokens, selectedCount } = checkIsSelectAllTokens({
    approvals: [approval],
    selectedTokens,
  })
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_details })} />
      <Page.Body>
        <ContractFacts approval={approval} />
        <Section title={formatMessage({ id: ETranslations.global_approval })} titleProps={{ px: '$5' }}>
          {approval.approvals.map((tokenApproval) => {
            const { tokenAddress } = tokenApproval
            // A token that the map doesn't know gives undefined, and no row is drawn for it.
            const token = tokenMap[buildTokenMapKey({ networkId, tokenAddress })]?.info
            // The selection is stored under this key, so it must come from the shared builder.
            // Without `selection` the row gets undefined rather than false, which is what makes it
            // show the revoke button.
            const key = buildSelectedTokenKey({ ...approval, tokenAddress })
            return (
              token && (
                <ApprovedTokenRow
                  key={key}
                  token={token}
                  approval={tokenApproval}
                  isSelected={selection && selectedTokens[key] === true}
                  onSelect={(isSelected) => setSelectedTokens({ ...selectedTokens, [key]: isSelected })}
                  onRevoke={() => revoke(token)}
                  isRevoking={revokedAddress === tokenAddress}
                  disabled={revokedAddress !== undefined}
                />
              )
            )
          })}
        </Section>
      </Page.Body>
      {selection && (
        <ApprovalActions
          isSelectMode
          isSelectAll={isSelectAllTokens}
          setIsSelectAll={(toggle) =>
            setSelectedTokens(buildToggleSelectAllTokensMap({ approvals: [approval], toggle }))
          }
          selectedCount={selectedCount}
          isBuildingRevokeTxs={false}
          onConfirm={() => {
            // The choice is handed over before the page is popped. It may be an empty map, which
            // clears what was selected before.
            selection.onSelect(selectedTokens)
            navigation.pop()
          }}
          onCancel={navigation.pop}
        />
      )}
    </Page>
  )
}
