import { BigNumber } from 'bignumber.js'
import { selectFees, type TxFeeEstimate } from '@kit/components/FeeEditor/selectFees'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type Choice = Omit<Parameters<typeof selectFees>[0], 'estimates'>

/** How long users have in mind what they have read. */
const rememberedMs = getTimeDurationMs({ minute: 1 })

/** The fees that stood on a page lately: a much higher one could take their place right before the press. */
export function createShownFees(now = () => performance.now()) {
  /** Each stands there until the next one comes. */
  let shown: { estimates: TxFeeEstimate[]; since: number }[] = []
  return {
    show: (estimates: TxFeeEstimate[]): void => {
      if (shown.at(-1)?.estimates === estimates) return
      const since = now()
      const isRemembered = (_: unknown, index: number) =>
        (shown[index + 1]?.since ?? since) > since - rememberedMs
      shown = [...shown.filter(isRemembered), { estimates, since }]
    },
    /** The user has confirmed the last one, or was asked about it. */
    forgetOthers: (): void => {
      shown = shown.slice(-1)
    },
    /**
     * What the user's choice came to at the least, in coins. A choice that was dearer all along is no rise, nor is a price
     * that was typed.
     */
    findLowest: (choice: Choice): string | undefined => {
      const length = shown.at(-1)?.estimates.length
      const totals = shown
        .filter(({ estimates }) => estimates.length === length)
        .flatMap(({ estimates }) => selectFees({ estimates, ...choice })?.totalNativeForDisplay ?? [])
      return totals.length > 0 ? BigNumber.min(...totals).toFixed() : undefined
    },
  }
}
