import { useState } from 'react'
import { useShareOfBalance } from '@kit/hooks/swap/useShareOfBalance'
import { ECheckAmountActionType } from '@shared/enums/earn'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findOrderProblem, type AmountLimits } from './findOrderProblem'
import type { EarnForm } from './useEarnForm'

export type OrderLimits = AmountLimits & {
  /** There is no part of it to be had. */
  isWholeOnly?: boolean
  /** "All" is an order of its own: what is there grows until it is carried out. */
  canOrderAll?: boolean
}

/** How much of a balance is ordered: what was typed, a share, or all of it. */
export function useOrderAmount({
  form: { page, product },
  action,
  balance,
  minAmount,
  maxAmount,
  isWholeOnly = false,
  canOrderAll = false,
}: OrderLimits & { form: EarnForm; action: ECheckAmountActionType }) {
  const { info, price } = page.token
  const { networkId } = product
  const [typed, setTyped] = useState('')
  const [isAll, setIsAll] = useState(isWholeOnly)
  // What comes back pays no fees out of itself.
  const isNative = info.isNative && action === ECheckAmountActionType.STAKING
  const countShare = useShareOfBalance({ ...info, isNative, networkId }, balance)

  const amount = isAll ? balance : typed
  const withdrawAll = isAll && canOrderAll
  const problem = findOrderProblem({
    amount,
    balance,
    // A remainder below it can still be had whole.
    minAmount: withdrawAll ? undefined : minAmount,
    maxAmount,
    token: info,
  })
  const rest = toDecimal(balance).minus(toDecimal(amount))
  const leavesTooLittle = canOrderAll && !problem && rest.gt(0) && rest.lt(toDecimal(minAmount))

  const change = (next: string) => {
    setIsAll(false)
    setTyped(next)
  }
  const isLimited = maxAmount !== undefined && toDecimal(maxAmount).lt(toDecimal(balance))
  const selectShare = (percent: number) => {
    if (percent === 100 && isLimited) change(toDecimal(maxAmount).toFixed())
    else if (percent === 100 && canOrderAll) setIsAll(true)
    else if (!isWholeOnly) change(countShare(percent) ?? '')
  }

  const worth = price && toDecimal(price).times(toDecimal(amount || '0'))
  return { amount, balance, isWholeOnly, withdrawAll, worth, problem, leavesTooLittle, change, selectShare }
}
