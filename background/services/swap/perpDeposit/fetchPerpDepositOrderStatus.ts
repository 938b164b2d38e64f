import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { USDC_TOKEN_INFO } from '@shared/constants/perps'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'

/** A deposit that has ended leaves the open ones, and the user hears of it. Who can't be asked now is asked again. */
export async function fetchPerpDepositOrderStatus({
  backgroundApi: { callServer, serviceApp },
  receivingAddress: receivedAddress,
  ...deposit
}: Omit<ServerRequest<'fetchPerpDepositOrderStatus'>, 'receivedAddress'> & {
  backgroundApi: BackgroundApi
  receivingAddress?: string
}): Promise<void> {
  await runAndLogFailure('A deposit could not be asked about', async () => {
    const reply = await callServer('fetchPerpDepositOrderStatus', { ...deposit, receivedAddress })
    if (!reply || reply.state === ESwapTxHistoryStatus.PENDING) return
    const order = await takeOrder(deposit.txId)
    if (!order) return

    const { formatMessage } = appLocale.intl
    const values = { num: order.amount, token: USDC_TOKEN_INFO.symbol }
    const hasArrived = reply.state === ESwapTxHistoryStatus.SUCCESS
    const [title, message] = hasArrived
      ? [ETranslations.perp_deposit_success_title, ETranslations.perp_deposit_success_msg]
      : [ETranslations.perp_deposit_fail_title, ETranslations.perp_deposit_fail_msg]
    serviceApp.showToast({
      method: hasArrived ? 'success' : 'error',
      title: formatMessage({ id: title }),
      message: formatMessage({ id: message }, values),
    })
  })
}

/** Only one of two that ask at the same time gets it. */
async function takeOrder(txId: string): Promise<PerpDepositOrder | undefined> {
  let taken: PerpDepositOrder | undefined
  await perpsDepositOrderAtom.set((state) => {
    taken = state.orders.find(({ fromTxId }) => fromTxId === txId)
    return taken ? { orders: state.orders.filter((order) => order !== taken) } : state
  })
  return taken
}
