/*
 * Turns the selected token approvals into unsigned transactions that set each allowance to zero.
 * The selection is looked up by key for every token of every approval, then the background service
 * prepares a transaction for each match. Nothing is signed or sent here.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { buildSelectedTokenKey, buildTokenMapKey } from '@kit/components/ApprovalListView/approvalKeys'
import type { SelectedTokens } from '@kit/components/ApprovalListView/approvalSelection'
import type { LoadedApprovals } from '@shared/routes'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { ContractApproval } from '@shared/types/contractApproval'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** An allowance of nothing takes the approval back. */
export const buildRevocation = ({
  approval: { owner, contractAddress: spender },
  tokenInfo,
}: {
  approval: ContractApproval
  tokenInfo: TokenInfo
}): ApproveInfo => ({ owner, spender, amount: '0', tokenInfo })

/** Of all that is selected, one transaction for each token. They get nonce and fee when their turn comes. */
export async function prepareRevocations({
  approvals,
  tokenMap,
  selectedTokens,
}: Pick<LoadedApprovals, 'approvals' | 'tokenMap'> & { selectedTokens: SelectedTokens }): Promise<
  UnsignedTx[]
> {
  // Both flatMap calls let a token drop out by returning an empty list: 2 approvals with 3 tokens
  // each, of which 4 are selected and known, give one flat list of 4.
  const chosen = approvals.flatMap((approval) =>
    approval.approvals.flatMap(({ tokenAddress }) => {
      const { accountId, networkId } = approval
      const tokenInfo = tokenMap[buildTokenMapKey({ networkId, tokenAddress })]?.info
      const isSelected = selectedTokens[buildSelectedTokenKey({ ...approval, tokenAddress })]
      // A selected token without an entry in tokenMap is left out too, as the approval can't be
      // built without its info.
      if (!isSelected || !tokenInfo) return []
      return [{ accountId, networkId, approveInfo: buildRevocation({ approval, tokenInfo }) }]
    }),
  )
  // The transactions keep the order of the chosen tokens. If one can't be prepared, the whole call
  // rejects and the caller gets none.
  return Promise.all(
    chosen.map((revocation) =>
      backgroundApiProxy.serviceSend.prepareSendConfirmUnsignedTx({
        ...revocation,
        withoutNonce: true,
        withUuid: true,
      }),
    ),
  )
}
