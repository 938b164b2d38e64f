import { sha256 } from '@secret/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { decodeInvoice, getInvoiceTag } from '@shared/lightning/decodeInvoice'
import { IMPL_LIGHTNING_TESTNET } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'

// By LUD-06, an invoice names the hash of what the service said that it is paid for.

/** Whether an invoice is what the user agreed to: this amount, for what the service said that it is paid for. */
export async function verifyInvoice({
  paymentInfo,
  metadata = '',
  amount,
  networkId,
}: {
  /** The pay service's answer. */
  paymentInfo: Record<string, unknown>
  metadata?: string
  /** In millisatoshis. */
  amount: number
  networkId: string
  accountId: string
}): Promise<boolean> {
  const invoice = await decodeInvoice(String(paymentInfo.pr)).catch(() => undefined)
  if (!invoice) return false
  const hash = bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(metadata)))
  return (
    invoice.millisatoshis === String(amount) &&
    getInvoiceTag(invoice, 'description_hash') === hash &&
    invoice.isTestnet === (networkHelpers.getNetworkImpl({ networkId }) === IMPL_LIGHTNING_TESTNET)
  )
}
