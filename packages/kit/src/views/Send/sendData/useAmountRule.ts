import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { VaultSettings } from '@shared/types/vaultSettings'
import type { AmountTerms } from '../amounts/AmountTerms'
import { checkAmount } from '../amounts/checkAmount'
import { toTokenAmount } from '../amounts/toTokenAmount'

/** The rule of the amount field: true, or what is wrong. Nothing is while balance and limits aren't known. */
export function useAmountRule({
  accountId,
  networkId,
  recipient = '',
  vaultSettings,
  ...terms
}: AmountTerms & {
  accountId: string
  networkId: string
  /** As it was resolved. */
  recipient?: string
  vaultSettings?: VaultSettings
}) {
  const { formatMessage } = useIntl()
  return async (amount: string): Promise<true | string> => {
    const { tokenDetails } = terms
    if (!tokenDetails || !vaultSettings) return true
    const problem = checkAmount({ ...terms, amount, limits: vaultSettings })
    if (problem) return formatMessage({ id: problem.id }, problem.values)

    const { isNative } = tokenDetails.info
    const tokenAmount = toTokenAmount({ ...terms, amount })
    try {
      await backgroundApiProxy.serviceValidator.validateSendAmount({
        accountId,
        networkId,
        amount: tokenAmount,
        tokenBalance: tokenDetails.balanceParsed ?? '0',
        to: recipient,
        isNative,
      })
    } catch (error) {
      return getErrorText(error)
    }
    const isRefusedZero = isNative && !vaultSettings.transferZeroNativeTokenEnabled
    return isRefusedZero && toDecimalOr(0, tokenAmount).isZero()
      ? formatMessage({ id: ETranslations.send_cannot_send_amount_zero })
      : true
  }
}
