import { BigNumber } from 'bignumber.js'
import { calcPercentBalance } from '@kit/components/AmountInput/calcPercentBalance'
import type { ELightningUnit } from '@shared/enums/lightningUnit'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import { fiatDecimals } from '../amounts/AmountTerms'
import { getLinkedAmount } from '../amounts/getLinkedAmount'
import { decimalsOf, fromSats, toSats } from '@kit/components/SatsForm/lightningUnits'
import type { SendForm } from './useSendForm'

export const cutValue = (value: string | undefined): string =>
  toDecimalOr(0, value).decimalPlaces(fiatDecimals, BigNumber.ROUND_DOWN).toFixed()

/** What fills in an amount for the user. */
export function useAmountActions({ values: { amount }, terms, isMaxSend, setAmount, setTyping }: SendForm) {
  const { isFiat, lightningUnit, tokenDetails } = terms
  const readBalance = ({ asFiat }: { asFiat: boolean }) =>
    asFiat ? cutValue(tokenDetails?.fiatValue) : fromSats(tokenDetails?.balanceParsed ?? '0', lightningUnit)

  return {
    selectShare: (percent: number) => {
      if (!tokenDetails) return
      const decimals = isFiat
        ? fiatDecimals
        : decimalsOf({ decimals: tokenDetails.info.decimals, unit: lightningUnit })
      const balance = readBalance({ asFiat: isFiat })
      setAmount(calcPercentBalance({ balance, percent, decimals }), { isMax: percent === 100 })
    },
    toggleFiat: () => {
      const { originalAmount } = getLinkedAmount({ ...terms, amount })
      const other = isFiat ? originalAmount : cutValue(originalAmount)
      const next = isMaxSend ? readBalance({ asFiat: !isFiat }) : other
      setTyping({ amount: amount && next, isFiat: !isFiat })
    },
    changeUnit: (unit: ELightningUnit) =>
      setTyping({ amount: amount && fromSats(toSats(amount, lightningUnit), unit), isFiat, unit }),
  }
}

export type AmountActions = ReturnType<typeof useAmountActions>
