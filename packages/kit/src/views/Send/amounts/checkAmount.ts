/*
 * Tests a typed amount first against the balance and then against the chain's minimum, and returns
 * the first problem found, or undefined. toTokenAmount converts the input beforehand, so both
 * tests compare token units, whether an amount or a value was typed.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { VaultSettings } from '@shared/types/vaultSettings'
import type { AmountTerms } from './AmountTerms'
import { toTokenAmount } from './toTokenAmount'

type Limits = Pick<VaultSettings, 'nativeMinTransferAmount' | 'minTransferAmount' | 'hasReserve'>

/** What is wrong with an amount by balance and by the chain's least transfer, as a text of the app. */
export function checkAmount({
  limits: { nativeMinTransferAmount, minTransferAmount = '0', hasReserve },
  ...typed
}: AmountTerms & { amount: string; limits: Limits }):
  | { id: ETranslations; values: Record<string, string> }
  | undefined {
  const { isFiat, tokenDetails } = typed
  const token = cleanTokenSymbol(tokenDetails?.info.symbol ?? '')
  const entered = toDecimalOr(0, toTokenAmount(typed))
  const available = toDecimalOr(0, tokenDetails?.balanceParsed)
  // Some contracts don't tell what an account has. The network then says whether it is enough.
  const isKnown = !tokenDetails || tokenDetails.balanceParsed !== undefined
  if (isKnown && entered.gt(available)) {
    const reserve = toDecimalOr(0, hasReserve ? tokenDetails?.frozenBalanceParsed : 0)
    // The amount already exceeds the available part here. The reserve is named only if both parts
    // together would cover it, since otherwise releasing it wouldn't help.
    return reserve.gt(0) && entered.lte(available.plus(reserve))
      ? {
          id: ETranslations.send_error_reserve,
          values: { amount: formatWholeAmount(reserve.toFixed()), token },
        }
      : { id: ETranslations.send_error_insufficient_balance, values: { token } }
  }

  const minimum = (tokenDetails?.info.isNative && nativeMinTransferAmount) || minTransferAmount
  // Without a price a typed value converts to 0, and the comparison below would report any minimum
  // above 0, whatever was typed.
  if (isFiat && !toDecimalOr(0, tokenDetails?.price).gt(0)) return undefined
  return entered.lt(minimum)
    ? { id: ETranslations.send_error_minimum_amount, values: { amount: formatWholeAmount(minimum), token } }
    : undefined
}
