/*
 * Finds the slot for a site that asks to connect, then shows what fits the result: a loading view,
 * a notice about a missing network, or the choice of an account. The approve action and the risk
 * result are made here and handed to whichever of the two is shown.
 */
import { Page } from '@components/index'
import {
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ConnectionRequest } from '../connect/ConnectionRequest'
import { findConnectionSlot } from '../connect/findConnectionSlot'
import { MissingNetworkNotice } from '../connect/MissingNetworkNotice'

/** A site asks which account it may see. */
export default withDappRequest(function ConnectionModal({ request: { $sourceInfo: sourceInfo } }) {
  const dappApprove = useDappApproveAction(sourceInfo)
  const risk = useRiskDetection(sourceInfo)
  // A failed search leaves the slot undefined, just as a running one does. isLoading tells them
  // apart: once it is exactly false with no slot, the footer with its cancel button appears below
  // the retry.
  const {
    result: slot,
    isLoading,
    run,
  } = usePromiseResult(() => findConnectionSlot(sourceInfo), [sourceInfo], {
    watchLoading: true,
    undefinedResultIfError: true,
  })
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      {!slot && <PageLoading isLoading={isLoading} onRetry={run} />}
      {!slot && isLoading === false && <Page.Footer onCancel={(close) => close()} />}
      {slot && 'missingNetwork' in slot && (
        <MissingNetworkNotice
          network={slot.missingNetwork}
          sourceInfo={sourceInfo}
          dappApprove={dappApprove}
          risk={risk}
        />
      )}
      {slot && 'num' in slot && (
        <ConnectionRequest slot={slot} sourceInfo={sourceInfo} dappApprove={dappApprove} risk={risk} />
      )}
    </DappOpenModalPage>
  )
})
