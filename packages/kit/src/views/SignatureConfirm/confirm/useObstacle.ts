/*
 * Turns the fee, balance and pre-check state of the confirm screen into one translated reason, or
 * undefined when nothing objects. The checks run in a fixed order and the first that applies wins:
 * watching account, a shortage while something is still waiting, a shortage with an amount to fill
 * up, a missing token, and last the message of the pre-check.
 */
import { useIntl } from 'react-intl'
import {
  useNativeTokenInfoAtom,
  usePreCheckTxStatusAtom,
  useSendSelectedFeeInfoAtom,
  useSendTxStatusAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'

/** Why the transactions can't be sent as they are. */
export function useObstacle({ accountId }: { accountId: string }): string | undefined {
  const { formatMessage } = useIntl()
  const [status] = useSendTxStatusAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [{ balance, waiting }] = useNativeTokenInfoAtom()
  const [{ errorMessage }] = usePreCheckTxStatusAtom()
  if (accountHelpers.isWatchingAccount({ accountId })) {
    return formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
  }
  const { isInsufficientNativeBalance, isInsufficientTokenBalance, missingToken } = status
  const symbol = fees?.feeInfos[0]?.feeInfo.common.nativeSymbol
  // Others may still show the whole balance, so the reason comes first.
  const shortOf = isInsufficientNativeBalance ? { symbol, left: balance, waiting } : missingToken
  // With nothing waiting, a shortage falls through to the messages below. With 0.2 left and 0.3
  // waiting, this one names the 0.2.
  if (shortOf && toDecimal(shortOf.waiting).gt(0)) {
    const formatterOptions = { tokenSymbol: shortOf.symbol }
    const amount = numberFormat(shortOf.left, { formatter: 'balance', formatterOptions })
    return formatMessage({ id: ETranslations.send_left_after_waiting }, { amount })
  }
  if (isInsufficientNativeBalance || isInsufficientTokenBalance) {
    // If both are short, the native amount is named.
    const amount = isInsufficientNativeBalance ? status.fillUpNativeBalance : status.fillUpTokenBalance
    const id = status.isAmountAboveBalance
      ? ETranslations.send_amount_short
      : ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx
    return formatMessage({ id }, { amount: formatWholeAmount(amount ?? ''), symbol })
  }
  // Reached only when neither flag above is set, so there is no amount to name, just the token.
  if (missingToken) {
    return formatMessage(
      { id: ETranslations.send_error_insufficient_balance },
      { token: missingToken.symbol },
    )
  }
  // An empty message counts as no obstacle and becomes undefined.
  return errorMessage || undefined
}
