import type { BigNumber } from 'bignumber.js'
import type { ColorValue } from '@components/index'

/** Nothing has no colour of its own. */
export const getNumberColor = (
  value: string | number | BigNumber,
  color: ColorValue = '$textSuccess',
): ColorValue => ((typeof value === 'string' ? Number(value) : value) === 0 ? '$text' : color)
