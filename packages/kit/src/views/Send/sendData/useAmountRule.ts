import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { fiatDecimals, type AmountTerms } from '../amounts/AmountTerms'
import { checkAmount } from '../amounts/checkAmount'
import { decimalsOf } from '@kit/components/SatsForm/lightningUnits'
import { toTokenAmount } from '../amounts/toTokenAmount'

/** The rule of the amount field: true, or what is wrong. While balance and limits aren't known, it only has to be one. */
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
    const { isFiat, lightningUnit: unit, tokenDetails } = terms
    const decimals = isFiat ? fiatDecimals : decimalsOf({ decimals: tokenDetails?.info.decimals, unit })
    const unusable = amount && findAmountProblem(amount, decimals)
    if (unusable) return formatMessage({ id: unusable })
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
