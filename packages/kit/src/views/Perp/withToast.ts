import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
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

/** Tells the user how an action at the exchange goes. Whoever catches its failure has nothing more to say. */
export async function withToast<Result>({
  asyncFn,
  actionType,
}: {
  asyncFn: () => Promise<Result>
  actionType: EActionType
}): Promise<Result> {
  const { intl } = appLocale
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
    const result = await asyncFn().finally(endLoading)
    Toast.success({ title: intl.formatMessage({ id: successTitles[actionType] }) })
    return result
  } catch (error) {
    tellFailure(error)
    throw error
  }
}
