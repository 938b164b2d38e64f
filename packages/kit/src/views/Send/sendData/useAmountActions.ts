import { BigNumber } from 'bignumber.js'
import { calcPercentBalance } from '@kit/components/AmountInput/calcPercentBalance'
import type { ELightningUnit } from '@shared/enums/lightningUnit'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import { fiatDecimals, type AmountTerms } from '../amounts/AmountTerms'
import { getLinkedAmount } from '../amounts/getLinkedAmount'
import { decimalsOf, fromSats, toSats } from '@kit/components/SatsForm/lightningUnits'
import type { SendForm } from './useSendForm'

const readBalance = ({ isFiat, lightningUnit, tokenDetails }: AmountTerms): string =>
  isFiat
    ? toDecimalOr(0, tokenDetails?.fiatValue).decimalPlaces(fiatDecimals, BigNumber.ROUND_DOWN).toFixed()
    : fromSats(tokenDetails?.balanceParsed ?? '0', lightningUnit)

/** All of the balance, as it would be typed. Empty when there is none. */
export const readMaxAmount = (terms: AmountTerms): string =>
  calcPercentBalance({ balance: readBalance(terms), percent: 100 })

/** What fills in an amount for the user. */
export function useAmountActions({ values: { amount }, terms, isMaxSend, setAmount, setTyping }: SendForm) {
  const { isFiat, lightningUnit, tokenDetails } = terms
  return {
    selectShare: (percent: number) => {
      if (!tokenDetails) return
      const decimals = isFiat
        ? fiatDecimals
        : decimalsOf({ decimals: tokenDetails.info.decimals, unit: lightningUnit })
      const balance = readBalance(terms)
      setAmount(calcPercentBalance({ balance, percent, decimals }), { isMax: percent === 100 })
    },
    toggleFiat: () => {
      // Uncut, or another amount would come back from its value.
      const { originalAmount } = getLinkedAmount({ ...terms, amount })
      const next = isMaxSend ? readMaxAmount({ ...terms, isFiat: !isFiat }) : originalAmount
      setTyping({ amount: amount && next, isFiat: !isFiat })
    },
    changeUnit: (unit: ELightningUnit) =>
      setTyping({ amount: amount && fromSats(toSats(amount, lightningUnit), unit), isFiat, unit }),
  }
}

export type AmountActions = ReturnType<typeof useAmountActions>
