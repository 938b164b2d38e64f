import { expect, it } from 'vitest'
import { readInvoiceTerms } from './readInvoiceTerms'

it.each([
  [{ amount: '700', defaultAmount: 5 }, 700, 700, '700'],
  [{ minimumAmount: 100, maximumAmount: 100, defaultAmount: 5000 }, 100, 100, '100'],
  [{ defaultAmount: 700, maximumAmount: 5000 }, 1, 5000, '700'],
  [{ amount: -1, maximumAmount: 0.5 }, 1, undefined, ''],
])('makes of %o the amount that the page shows', (asked, min, max, amount) => {
  expect(readInvoiceTerms(asked)).toMatchObject({ bounds: max ? { min, max } : { min }, values: { amount } })
})
