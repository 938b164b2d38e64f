/*
 * Cancels a limit order in two stages. askToCancel opens a dialog, and only its confirmation
 * starts the work: the account that placed the order is looked up, it signs the cancellation, and
 * the signed request is sent. An error on the way goes to tryWithToast, and isCancelling lets the
 * caller show that work is under way.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInPageDialog } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { findOrderAccount } from './findOrderAccount'
import LimitOrderCancelDialog from './LimitOrderCancelDialog'
import { readLimitOrder } from './readLimitOrder'

/** Ends an open order with its owner's signature, once the user is sure. */
export function useCancelLimitOrder(item: SwapLimitOrder, cancelFrom: 'list' | 'detail') {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const { activeAccount } = useActiveAccount({ num: 0 })
  const [isCancelling, setIsCancelling] = useState(false)

  const sign = async () => {
    const { serviceSwap } = backgroundApiProxy
    const { indexedAccount, dbAccount, account } = activeAccount
    const indexedAccountId = indexedAccount?.id
    // Just one kind of id is passed: the indexed account's if there is one, otherwise that of the
    // stored or current account.
    const accountId = await findOrderAccount({
      order: item,
      indexedAccountId,
      otherWalletTypeAccountId: indexedAccountId ? undefined : (dbAccount ?? account)?.id,
    })
    // The active account need not be the one that placed the order, so the lookup can come back
    // empty. Signing can't go on without an account id.
    if (!accountId) throw new KelvraLocalError('The account that placed this order was not found')
    const signed = await serviceSwap.signLimitOrderCancellation({ accountId, order: item })
    const isDone = await serviceSwap.cancelLimitOrder({
      networkId: item.networkId,
      orderIds: [item.orderId],
      userAddress: item.payAddress,
      provider: item.provider,
      ...signed,
    })
    // A refused cancellation ends here without an error, and it isn't logged as a cancellation.
    if (!isDone) return
    defaultLogger.swap.cancelLimitOrder.cancelLimitOrder({
      cancelFrom,
      chain: item.networkId,
      sourceTokenSymbol: item.fromTokenInfo.symbol,
      receivedTokenSymbol: item.toTokenInfo.symbol,
      sellTokenAmount: readLimitOrder(item).from,
    })
  }
  const cancel = async () => {
    // Set before the lookup and signing, so it covers the whole wait. The reset below relies on
    // tryWithToast resolving even when sign throws.
    setIsCancelling(true)
    await tryWithToast(sign)
    setIsCancelling(false)
  }
  const title = formatMessage({ id: ETranslations.Limit_order_history_status_cancel })
  return {
    isCancelling,
    // Returns once the dialog is requested; isCancelling turns true only after the user confirms.
    askToCancel: () =>
      dialog.show({
        title,
        renderContent: <LimitOrderCancelDialog item={item} />,
        tone: 'destructive',
        onConfirmText: title,
        onCancelText: formatMessage({ id: ETranslations.limit_keep_order }),
        // The dialog is closed by then: the passcode may be asked for.
        onConfirm: () => void cancel(),
      }),
  }
}
