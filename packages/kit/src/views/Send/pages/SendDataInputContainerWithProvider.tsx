/*
 * Takes the parameters from the route and hands them unchanged to the form for sending, so the
 * form itself needn't know the route.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSendRoutes, ModalSendParamList } from '@shared/routes'
import { SendDataInput } from '../sendData/SendDataInput'

export default function SendDataInputContainerWithProvider() {
  const { params } = useAppRoute<ModalSendParamList, EModalSendRoutes.SendDataInput>()
  return <SendDataInput params={params} />
}
