import { useState } from 'react'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'

/** What is typed for the token, and what is wrong with it. */
export function useDepositAmount(token: SwapToken | undefined) {
  const [amount, setAmount] = useState('')
  const [typedFor, setTypedFor] = useState(token)

  // Until one is chosen, the most valuable is proposed, and prices move: 50 dollars mustn't become 50 coins.
  if (token && !equalTokenNoCaseSensitive({ token1: token, token2: typedFor })) {
    setTypedFor(token)
    if (typedFor) setAmount('')
  }

  const problem = amount ? findAmountProblem(amount, token?.decimals) : undefined
  const isAmount = !problem && toDecimal(amount).gt(0)
  const isTooMuch =
    isAmount && token !== undefined && toDecimal(amount).gt(toDecimal(token.balanceParsed ?? 0))
  return { amount, setAmount, problem, isAmount, isTooMuch }
}
