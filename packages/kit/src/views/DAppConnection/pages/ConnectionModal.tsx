import {
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ConnectionRequest } from '../connect/ConnectionRequest'
import { findConnectionSlot } from '../connect/findConnectionSlot'

/** A site asks which account it may see. */
export default withDappRequest(function ConnectionModal({ request: { $sourceInfo: sourceInfo } }) {
  const dappApprove = useDappApproveAction(sourceInfo)
  const risk = useRiskDetection(sourceInfo)
  const { result: slot } = usePromiseResult(() => findConnectionSlot(sourceInfo), [sourceInfo])
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      {slot && (
        <ConnectionRequest slot={slot} sourceInfo={sourceInfo} dappApprove={dappApprove} risk={risk} />
      )}
    </DappOpenModalPage>
  )
})
