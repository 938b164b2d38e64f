/*
 * Runs findOrderProblem over typed amounts, one or more for each answer it can give.
 */
import { expect, it } from 'vitest'
import { ETranslations } from '@shared/locale/ETranslations'
import { findOrderProblem } from './findOrderProblem'

it.each([
  ['', ETranslations.swap_page_button_enter_amount],
  ['0', ETranslations.swap_page_button_enter_amount],
  ['1,5', ETranslations.send_engine_incorrect_transfer_value],
  ['10.000001', ETranslations.earn_insufficient_balance],
  ['0.5', ETranslations.earn_at_least],
  ['9', ETranslations.earn_at_most],
  ['8', undefined],
])('says what is missing for an amount of "%s"', (amount, id) => {
  // The maximum lies below the balance, so 9 fails on the maximum alone. 8 shows that the maximum
  // itself is allowed.
  const limits = { balance: '10', minAmount: '1', maxAmount: '8' }
  expect(findOrderProblem({ ...limits, amount, token: { symbol: 'USDC', decimals: 6 } })?.id).toBe(id)
})
