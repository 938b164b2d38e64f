/*
 * Frames a WalletConnect session proposal. The approve action and the risk result come from the
 * same source info; SessionRequest draws the content and uses both, while the frame shares the
 * same approve action.
 */
import type { SessionProposalQuery } from '@background/services/walletConnect/approveSession'
import {
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { SessionRequest } from '../session/SessionRequest'

/** A site outside the app's browser asks which accounts it may see. */
export default withDappRequest<SessionProposalQuery>(function WalletConnectSessionProposalModal({ request }) {
  const dappApprove = useDappApproveAction(request.$sourceInfo)
  const risk = useRiskDetection(request.$sourceInfo)
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <SessionRequest request={request} dappApprove={dappApprove} risk={risk} />
    </DappOpenModalPage>
  )
})
