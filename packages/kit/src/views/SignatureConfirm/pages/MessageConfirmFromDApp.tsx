/*
 * Turns a site's request into the params that the message confirmation takes, and sends the
 * outcome back: success resolves the request with the result, and cancelling can reject it.
 */
import { useMemo } from 'react'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { withDappRequest, type DappPageRequest } from '@kit/components/DappRequest/withDappRequest'
import type { MessageConfirmParams } from '@shared/routes'
import { RequestScope } from '../confirm/RequestScope'
import { useShouldRejectDappAction } from '../confirm/useShouldRejectDappAction'
import { MessageConfirmation } from '../message/MessageConfirmation'

type AskedMessage = Pick<
  MessageConfirmParams,
  'accountId' | 'networkId' | 'unsignedMessage' | 'walletInternalSign' | 'skipBackupCheck'
>

function MessageConfirmFromDApp({ request }: { request: DappPageRequest<AskedMessage> }) {
  const { resolve, reject } = useDappApproveAction(request.$sourceInfo)
  const { shouldRejectDappAction } = useShouldRejectDappAction()
  // Memoised so that RequestScope and MessageConfirmation get the same object until the request or
  // one of the callbacks changes.
  const params = useMemo((): MessageConfirmParams => {
    const { $sourceInfo: sourceInfo, ...asked } = request
    return {
      ...asked,
      sourceInfo,
      onSuccess: (result) => void resolve({ result }),
      onCancel: () => {
        // Asked at the moment of cancelling, not at render; where it answers false, the request is
        // not rejected here.
        if (shouldRejectDappAction()) void reject()
      },
    }
  }, [request, resolve, reject, shouldRejectDappAction])
  return (
    <RequestScope request={params}>
      <MessageConfirmation request={params} />
    </RequestScope>
  )
}

export default withDappRequest(MessageConfirmFromDApp)
