/*
 * Confirms a transaction from the route's params, with its details as the content. RequestScope
 * and TxConfirmation take the whole request, while the details get just the account and network
 * ids as props.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { RequestScope } from '../confirm/RequestScope'
import { TxConfirmation } from '../confirm/TxConfirmation'
import { TxConfirmDetails } from '../confirm/TxConfirmDetails'

export default function TxConfirm() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.TxConfirm>()
  return (
    <RequestScope request={params}>
      <TxConfirmation request={params}>
        <TxConfirmDetails accountId={params.accountId} networkId={params.networkId} />
      </TxConfirmation>
    </RequestScope>
  )
}
