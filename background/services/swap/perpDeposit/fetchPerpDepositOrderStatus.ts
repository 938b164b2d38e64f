import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { SwapTxState } from '@shared/types/swapTxState'
import { getApiAccount } from '../../account/queries/getApiAccount'
import { readTxOutcome } from '../../journal/getTxOutcome'
import { isOpenSwap } from '../history/checkSwap'
import { showReceived } from '../history/showReceived'

const { CANCELED, CANCELING, FAILED, PARTIALLY_FILLED, SUCCESS } = ESwapTxHistoryStatus

function describeEnd(state: ESwapTxHistoryStatus, values: { num: string; token: string }) {
  const { formatMessage } = appLocale.intl
  const write = (id: ETranslations) => formatMessage({ id }, values)
  if (state === SUCCESS) {
    const message = write(ETranslations.perp_deposit_success_msg)
    return { method: 'success', title: write(ETranslations.perp_deposit_success_title), message } as const
  }
  if (state === CANCELED) {
    const message = `${values.num} ${values.token}`
    return { method: 'message', title: write(ETranslations.Limit_order_status_cancelled), message } as const
  }
  const message = write(ETranslations.perp_deposit_fail_msg)
  return { method: 'error', title: write(ETranslations.perp_deposit_fail_title), message } as const
}

type Deposit = { backgroundApi: BackgroundApi; order: PerpDepositOrder }

/** A deposit that has ended leaves the open ones, and the user hears of it. Rejects where nobody can tell. */
export async function fetchPerpDepositOrderStatus({ backgroundApi, order }: Deposit): Promise<void> {
  const reply = await readState({ backgroundApi, order })
  const isOver = reply && (reply.state === CANCELING || !isOpenSwap({ status: reply.state }))
  if (!isOver || !(await takeOrder(order))) return

  const { state, dealReceiveAmount: arrived } = reply
  const isPart = state === PARTIALLY_FILLED && arrived !== undefined
  const hasArrived = state === SUCCESS || isPart
  const amount = (hasArrived && arrived) || order.amount
  // Whoever reads that all of it is missing pays again.
  const told = isPart ? toDecimal(order.amount).minus(arrived).toFixed() : amount
  const num = numberFormat(told, { formatter: 'balance' })
  backgroundApi.serviceApp.showToast({
    ...describeEnd(state, { num, token: USDC_TOKEN_INFO.symbol }),
    // Of two with the same title, the second would stay untold.
    toastId: order.fromTxId,
  })
  await showDeposit({
    backgroundApi,
    order: { ...order, amount },
    payout: hasArrived ? undefined : 'failed',
  })
  // The exchange knows an account only from its first deposit on.
  await runAndLogFailure('The account could not be checked', () =>
    backgroundApi.serviceHyperliquid.checkPerpsAccountStatus(),
  )
}

/** In the wallet's own history. */
export const showDeposit = ({
  backgroundApi,
  order,
  payout,
}: Deposit & Pick<SwapTxInfo, 'payout'>): Promise<void> => {
  const findPayer = () => getPayer({ backgroundApi, order })
  return showReceived({ backgroundApi, findPayer, txId: order.fromTxId, amount: order.amount, payout })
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
  if (outcome?.state === 'failed') return { state: FAILED }
  if (outcome?.state === 'cancelled') return { state: CANCELED }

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
  if (!canFail && reply?.state !== SUCCESS) return null
  // Only the user's own cancellation costs nothing.
  return reply?.state === CANCELED ? { ...reply, state: FAILED } : reply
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
