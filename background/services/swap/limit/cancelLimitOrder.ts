import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CancelLimitOrdersRequest } from '@shared/types/swapRequests'
import { isAnswerLost } from './isAnswerLost'

const text = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/**
 * Tells whether the provider takes them back, and the user why it doesn't. One that is being filled may be filled all
 * the same.
 */
export async function cancelLimitOrder({
  backgroundApi: { callServer, serviceApp, simpleDb },
  orderIds,
  ...request
}: Omit<CancelLimitOrdersRequest, 'orderIds'> & {
  backgroundApi: BackgroundApi
  orderIds: string[]
}): Promise<boolean> {
  const refuse = (message: string) => {
    serviceApp.showToast({ method: 'error', title: text(ETranslations.limit_cancel_failed), message })
    return false
  }
  const { signedOrders } = simpleDb
  const noteAnswer = async () => {
    for (const id of orderIds) await signedOrders.updateOrder(id, { hasAnsweredEnd: true })
  }
  try {
    const { success } = await callServer('cancelLimitOrders', { ...request, orderIds: orderIds.join(',') })
    await noteAnswer()
    return success || refuse(text(ETranslations.limit_cancel_failed_desc))
  } catch (error) {
    if (!isAnswerLost(error)) {
      await noteAnswer()
      const signed = await Promise.all(orderIds.map((id) => signedOrders.getOrder(id)))
      // What the provider has never had can't be taken back.
      if (signed.every((known) => known?.order.isUnlisted)) return true
    }
    return refuse(getErrorText(error))
  }
}
