import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { askToRepeat } from '@kit/utils/askToRepeat'
import { holdExitWhile } from '@kit/utils/holdExitWhile'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { isInvalidPerpsAgent } from '@shared/perps/failures'

export enum EActionType {
  ORDER_OPEN = 'orderOpen',
  ORDERS_CLOSE = 'ordersClose',
  UPDATE_LEVERAGE = 'updateLeverage',
  UPDATE_MARGIN_MODE = 'updateMarginMode',
  UPDATE_ISOLATED_MARGIN = 'updateIsolatedMargin',
  SET_POSITION_TPSL = 'setPositionTpsl',
  CANCEL_ORDER = 'cancelOrder',
  WITHDRAW = 'withdraw',
}

const successTitles = {
  [EActionType.ORDER_OPEN]: ETranslations.perp_toast_order_placed,
  [EActionType.ORDERS_CLOSE]: ETranslations.perp_toast_order_placed,
  [EActionType.UPDATE_LEVERAGE]: ETranslations.perp_toast_leverage_changed,
  [EActionType.UPDATE_MARGIN_MODE]: ETranslations.perp_toast_margin_mode_changed,
  [EActionType.UPDATE_ISOLATED_MARGIN]: ETranslations.perp_toast_margin_changed,
  [EActionType.SET_POSITION_TPSL]: ETranslations.perp_toast_tp_sl_set,
  [EActionType.CANCEL_ORDER]: ETranslations.perp_toast_order_cancelled,
  [EActionType.WITHDRAW]: ETranslations.perp_toast_withdrawal_sent,
}

const LOADING_DELAY_MS = 300

function tellFailure(error: unknown): void {
  if (isCancelledByUser(error)) return
  if (!isInvalidPerpsAgent(error)) {
    errorToastHelpers.toastIfError(error)
    return
  }
  Toast.error({ title: appLocale.intl.formatMessage({ id: ETranslations.perp_toast_enable_again }) })
  // From then on the screens offer to enable it.
  backgroundApiProxy.serviceHyperliquid.checkPerpsAccountStatus().catch(() => undefined)
}

/** What is on its way to the exchange. */
const sending = new Set<{ work: string }>()

/**
 * Tells the user how an action at the exchange goes. Whoever catches its failure has nothing more to say. Gives nothing
 * when the same is still on its way, and the user thinks better of it.
 */
export async function withToast<Result>({
  asyncFn,
  actionType,
  work,
}: {
  asyncFn: () => Promise<Result>
  actionType: EActionType
  /** What it does, without what follows the market. Only for what does more when it is sent twice. */
  work?: readonly unknown[]
}): Promise<Result | undefined> {
  const { intl } = appLocale
  const own = { work: JSON.stringify([actionType, work]) }
  // Its form may have been closed and opened again, and the lists still be as before.
  const isRepeated = work && [...sending].some((other) => other.work === own.work)
  if (isRepeated && !(await askToRepeat(intl.formatMessage({ id: ETranslations.send_same_call })))) {
    return undefined
  }
  sending.add(own)
  let loading: ReturnType<typeof Toast.loading>
  const timer = setTimeout(() => {
    const title = intl.formatMessage({ id: ETranslations.global_processing })
    loading = Toast.loading({ title, duration: Infinity })
  }, LOADING_DELAY_MS)
  const endLoading = () => {
    clearTimeout(timer)
    loading?.close()
  }
  try {
    const result = await holdExitWhile(asyncFn).finally(endLoading)
    Toast.success({ title: intl.formatMessage({ id: successTitles[actionType] }) })
    return result
  } catch (error) {
    tellFailure(error)
    throw error
  } finally {
    sending.delete(own)
  }
}
