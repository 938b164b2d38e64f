import { memo } from 'react'
import { Checkbox, Stack } from '@components/index'
import { useApprovalListActions } from '@kit/states/jotai/contexts/approvalList'
import type { ContractApproval } from '@shared/types/contractApproval'
import { buildToggleSelectAllTokensMap } from './approvalSelection'
import { useApprovalSelection } from './useApprovalSelection'
import { useContractName } from './useContractName'

/** Selects all that a contract may move. A press on it isn't one on the row. */
export const ApprovalCheckMark = memo(function ApprovalCheckMark({
  approval,
}: {
  approval: ContractApproval
}) {
  const actions = useApprovalListActions()
  const selection = useApprovalSelection(approval)
  const name = useContractName(approval)
  if (!selection) return null
  return (
    <Stack flexShrink={0} ml="$5" mr="$-2">
      <Checkbox
        aria-label={name || approval.contractAddress}
        hitSlop={{ top: 10, bottom: 10, left: 20, right: 12 }}
        value={selection.isSelectAllTokens}
        onChange={(toggle) =>
          actions.current.updateSelectedTokens({
            selectedTokens: buildToggleSelectAllTokensMap({ approvals: [approval], toggle }),
            merge: true,
          })
        }
      />
    </Stack>
  )
})
