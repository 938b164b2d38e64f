/*
 * Adds up the worth of an account over all its entries as decimals, starting from 0, which is also
 * the sum of none.
 */
import type { BigNumber } from 'bignumber.js'
import type { AccountWorth } from '@kit/states/jotai/contexts/accountOverview'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'

export const sumWorth = (worth: AccountWorth['worth']): BigNumber =>
  Object.values(worth).reduce((sum, value) => sum.plus(toDecimalOr(0, value)), toDecimalOr(0, 0))
