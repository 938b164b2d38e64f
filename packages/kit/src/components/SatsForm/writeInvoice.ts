/*
 * Asks the background lightning service for an invoice over the form's amount, converted to sats,
 * with the trimmed text as its description.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { decodeInvoice, getInvoiceTag } from '@shared/lightning/decodeInvoice'
import { toSats } from './lightningUnits'
import type { SatsFormValues } from './SatsFormValues'

/** An invoice of the account's own, over what the form says. */
export async function writeInvoice({
  accountId,
  networkId,
  values: { amount, unit, text: description },
}: {
  accountId: string
  networkId: string
  values: SatsFormValues
}): Promise<{ paymentRequest: string; paymentHash: string }> {
  const { payment_request: paymentRequest } = await backgroundApiProxy.serviceLightning.createInvoice({
    accountId,
    networkId,
    amount: toSats(amount, unit),
    description: description.trim(),
  })
  // The hash is taken from the decoded invoice, not from the service's answer. An invoice without
  // that tag gives an empty string, so callers have to expect one.
  const paymentHash = getInvoiceTag(await decodeInvoice(paymentRequest), 'payment_hash') ?? ''
  return { paymentRequest, paymentHash }
}
