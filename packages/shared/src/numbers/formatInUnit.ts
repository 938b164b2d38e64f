import type { BigNumber } from 'bignumber.js'
import { ENumberUnitValue, type ENumberUnit } from './ENumberUnit'
import { formatLocalNumber, type LocalNumberOptions } from './formatLocalNumber'

type Arguments = { number: BigNumber; unit?: ENumberUnit; digits: number; options: LocalNumberOptions }

/** Up to `digits` decimals of the number, counted in the unit when there is one. */
export function formatInUnit({ number, unit, digits, options }: Arguments) {
  // Moving the point is exact; a division would round before the digits are cut.
  const scaled = unit ? number.shiftedBy(-Math.log10(ENumberUnitValue[unit])) : number
  const { value, ...facts } = formatLocalNumber(scaled, {
    digits,
    removeTrailingZeros: true,
    disableThousandSeparator: options.disableThousandSeparator,
    roundingMode: options.roundingMode,
    leastDigits: options.leastDigits,
  })
  return { formattedValue: value, unit, ...facts }
}
