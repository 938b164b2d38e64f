import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import type { SwapTxState } from '@shared/types/swapTxState'
import { getApiAccount } from '../../account/queries/getApiAccount'
import { readTxOutcome } from '../../journal/getTxOutcome'
import { showReceived } from '../history/showReceived'

const { FAILED, PENDING, SUCCESS } = ESwapTxHistoryStatus

type Deposit = { backgroundApi: BackgroundApi; order: PerpDepositOrder }

/** A deposit that has ended leaves the open ones, and the user hears of it. Rejects where nobody can tell. */
export async function fetchPerpDepositOrderStatus({ backgroundApi, order }: Deposit): Promise<void> {
  const reply = await readState({ backgroundApi, order })
  if (!reply || reply.state === PENDING || !(await takeOrder(order))) return

  const { formatMessage } = appLocale.intl
  const amount = numberFormat(reply.dealReceiveAmount ?? order.amount, { formatter: 'balance' })
  const values = { num: amount, token: USDC_TOKEN_INFO.symbol }
  const hasArrived = reply.state === SUCCESS
  const [title, message] = hasArrived
    ? [ETranslations.perp_deposit_success_title, ETranslations.perp_deposit_success_msg]
    : [ETranslations.perp_deposit_fail_title, ETranslations.perp_deposit_fail_msg]
  backgroundApi.serviceApp.showToast({
    method: hasArrived ? 'success' : 'error',
    title: formatMessage({ id: title }),
    message: formatMessage({ id: message }, values),
    // Of two with the same title, the second would stay untold.
    toastId: order.fromTxId,
  })
  if (hasArrived && reply.dealReceiveAmount) {
    const findPayer = () => getPayer({ backgroundApi, order })
    await showReceived({ backgroundApi, findPayer, txId: order.fromTxId, amount: reply.dealReceiveAmount })
  }
  // The exchange knows an account only from its first deposit on.
  await runAndLogFailure('The account could not be checked', () =>
    backgroundApi.serviceHyperliquid.checkPerpsAccountStatus(),
  )
}

const getPayer = ({ backgroundApi, order: { payerId, token } }: Deposit) =>
  getApiAccount({ backgroundApi, accountId: payerId, networkId: token.networkId })

/** The journal tells which transaction carries the payment out; the exchange, whether it has credited it. */
async function readState({ backgroundApi, order }: Deposit): Promise<SwapTxState | null> {
  const { callServer, serviceAccount } = backgroundApi
  const { payerId, token, fromTxId, accountId, isArbUSDCOrder } = order
  const { networkId } = token
  const payer = await getPayer({ backgroundApi, order })
  const outcome = await readTxOutcome({ ...payer, backgroundApi, txId: fromTxId })
  if (outcome?.state === 'failed' || outcome?.state === 'cancelled') return { state: FAILED }

  const owner = { accountId: accountId ?? payerId, networkId: PERPS_NETWORK_ID }
  const reply = await callServer('fetchPerpDepositOrderStatus', {
    networkId,
    txId: outcome?.txId ?? fromTxId,
    isArbUSDCToken: isArbUSDCOrder,
    toPerpDepositTokenAddress: HYPERLIQUID_DEPOSIT_ADDRESS,
    receivedAddress: await serviceAccount.getAccountAddressForApi(owner),
  })
  // Whoever hears of a failure pays again. On the exchange's own network, only the payment can fail.
  const canFail = !outcome || (outcome.state === 'succeeded' && networkId !== PERPS_NETWORK_ID)
  return canFail || reply?.state === SUCCESS ? reply : null
}

/** Only one of two that ask at the same time gets it. */
async function takeOrder({ fromTxId }: PerpDepositOrder): Promise<boolean> {
  let isTaken = false
  await perpsDepositOrderAtom.set((state) => {
    const orders = state.orders.filter((order) => order.fromTxId !== fromTxId)
    isTaken = orders.length < state.orders.length
    return isTaken ? { orders } : state
  })
  return isTaken
}
