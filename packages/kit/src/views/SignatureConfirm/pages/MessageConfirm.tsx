/*
 * Passes one params object from the route both to RequestScope and to the confirmation inside it;
 * unlike the dapp page, it adds no callbacks of its own.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { RequestScope } from '../confirm/RequestScope'
import { MessageConfirmation } from '../message/MessageConfirmation'

export default function MessageConfirm() {
  const { params } = useAppRoute<
    ModalSignatureConfirmParamList,
    EModalSignatureConfirmRoutes.MessageConfirm
  >()
  return (
    <RequestScope request={params}>
      <MessageConfirmation request={params} />
    </RequestScope>
  )
}
