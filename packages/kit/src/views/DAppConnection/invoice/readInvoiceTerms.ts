import type { SatsBounds } from '@kit/components/SatsForm/checkSats'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { toDecimal } from '@shared/numbers/toDecimal'

/** What a site may say of an invoice. Amounts are in satoshis. */
export type AskedInvoice = {
  amount?: unknown
  defaultAmount?: unknown
  minimumAmount?: unknown
  maximumAmount?: unknown
  defaultMemo?: unknown
}

const readSats = (value: unknown): number | undefined => {
  const sats = toDecimal(typeof value === 'number' || typeof value === 'string' ? value : undefined)
  return sats.isInteger() && sats.gt(0) ? sats.toNumber() : undefined
}

/** What can't be read counts as not said. */
export function readInvoiceTerms(asked: AskedInvoice): { bounds: SatsBounds; values: SatsFormValues } {
  const amount = readSats(asked.amount)
  const min = amount ?? readSats(asked.minimumAmount) ?? 1
  const max = amount ?? readSats(asked.maximumAmount)
  // Without a choice, this is what the page shows.
  const first = min === max ? min : readSats(asked.defaultAmount)
  const { defaultMemo: text } = asked
  return {
    bounds: { min, ...(max !== undefined && max >= min && { max }) },
    values: {
      ...emptySatsForm,
      amount: String(first ?? ''),
      text: typeof text === 'string' ? text : '',
    },
  }
}
