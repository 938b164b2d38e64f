/*
 * Takes the parameters from the route and hands them unchanged to the page that speeds up or
 * cancels a pending transaction.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSendRoutes, ModalSendParamList } from '@shared/routes'
import { SendReplaceTx } from '../replaceTx/SendReplaceTx'

export default function SendReplaceTxContainer() {
  const { params } = useAppRoute<ModalSendParamList, EModalSendRoutes.SendReplaceTx>()
  return <SendReplaceTx params={params} />
}
