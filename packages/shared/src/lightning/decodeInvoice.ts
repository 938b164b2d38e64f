import { KelvraLocalError } from '@shared/errors'
import { omitLightningScheme } from './lnurlTexts'

export type DecodedInvoice = {
  paymentRequest: string
  /** Missing where the payer chooses the amount. */
  millisatoshis?: string
  /** In Unix seconds. */
  timeExpireDate: number
  tags: { tagName: string; data: string }[]
  isTestnet: boolean
}

/** No code that can be scanned holds a longer one. The library takes the longer the longer it is, by the square. */
const maxLength = 7089

/** What an invoice is valid for that doesn't say so. */
const usualLifeSeconds = 3600

const isTestnetByPrefix = new Map([
  ['bc', false],
  ['tb', true],
])

/** Reads a BOLT11 invoice, also as a "lightning:" link. Fails on any other text. */
export async function decodeInvoice(text: string): Promise<DecodedInvoice> {
  const invoice = omitLightningScheme(text)
  if (invoice.length > maxLength) throw new KelvraLocalError('Too long for an invoice')
  const { decode } = await import('light-bolt11-decoder')
  const { paymentRequest, sections } = decode(invoice)
  // Of a field that is there twice, the first counts, as for the nodes that pay.
  const values = new Map(
    sections
      .toReversed()
      .flatMap((section) => ('value' in section ? [[String(section.name), section.value] as const] : [])),
  )
  const prefix = sections.find((section) => section.name === 'coin_network')?.letters ?? ''
  const isTestnet = isTestnetByPrefix.get(prefix)
  if (isTestnet === undefined) throw new KelvraLocalError(`Invoices of the network "${prefix}" can't be paid`)
  const millisatoshis = Number(values.get('amount') ?? 0) > 0 ? String(values.get('amount')) : undefined
  return {
    paymentRequest,
    ...(millisatoshis && { millisatoshis }),
    timeExpireDate: Number(values.get('timestamp')) + Number(values.get('expiry') ?? usualLifeSeconds),
    tags: [...values].flatMap(([tagName, data]) => (typeof data === 'string' ? [{ tagName, data }] : [])),
    isTestnet,
  }
}

export const getInvoiceTag = ({ tags }: DecodedInvoice, name: string): string | undefined =>
  tags.find(({ tagName }) => tagName === name)?.data

/** In satoshis. Nothing where the payer chooses. */
export const getInvoiceAmount = ({ millisatoshis }: DecodedInvoice): string | undefined =>
  millisatoshis && String(Number(millisatoshis) / 1000)
