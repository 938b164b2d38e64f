import { useIntl } from 'react-intl'
import {
  usePreCheckTxStatusAtom,
  useSendSelectedFeeInfoAtom,
  useSendTxStatusAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/** Why the transactions can't be sent as they are. */
export function useObstacle({ accountId }: { accountId: string }): string | undefined {
  const { formatMessage } = useIntl()
  const [status] = useSendTxStatusAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [{ errorMessage }] = usePreCheckTxStatusAtom()
  if (accountHelpers.isWatchingAccount({ accountId })) {
    return formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
  }
  const { isInsufficientNativeBalance, isInsufficientTokenBalance } = status
  const missing = isInsufficientNativeBalance ? status.fillUpNativeBalance : status.fillUpTokenBalance
  if (isInsufficientNativeBalance || isInsufficientTokenBalance) {
    return formatMessage(
      { id: ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx },
      { amount: missing, symbol: fees?.feeInfos[0]?.feeInfo.common.nativeSymbol },
    )
  }
  return errorMessage || undefined
}
