import { useAppRoute } from '@kit/hooks/useAppRoute'
import { withSignatureConfirmProvider } from '@kit/states/jotai/contexts/signatureConfirm'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { TxConfirmation } from '../confirm/TxConfirmation'
import { TxConfirmDetails } from '../confirm/TxConfirmDetails'

function TxConfirm() {
  const { params } = useAppRoute<ModalSignatureConfirmParamList, EModalSignatureConfirmRoutes.TxConfirm>()
  return (
    <TxConfirmation request={params}>
      <TxConfirmDetails accountId={params.accountId} networkId={params.networkId} />
    </TxConfirmation>
  )
}

// A store of its own: another confirmation may open over this one, and must not change what is signed here.
export default withSignatureConfirmProvider(TxConfirm)
