import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { decodeInvoice, getInvoiceAmount } from '@shared/lightning/decodeInvoice'
import type { VaultSettings } from '@shared/types/vaultSettings'

/** `isAsked`: the user chooses on this form. Else the recipient has an amount, or a page of its own asks for one. */
type RecipientAmount = { isAsked: boolean; amount?: string }

async function readAmount(recipient: string): Promise<RecipientAmount> {
  const invoice = await decodeInvoice(recipient).catch(() => undefined)
  const amount = invoice && getInvoiceAmount(invoice)
  return { isAsked: invoice !== undefined && amount === undefined, amount }
}

/** Who decides how much is sent. Over Lightning, that depends on the recipient; nothing as long as it isn't known. */
export function useRecipientAmount({
  vaultSettings,
  recipient,
}: {
  vaultSettings?: VaultSettings
  /** As it was resolved. */
  recipient?: string
}): RecipientAmount | undefined {
  const dependsOnRecipient = vaultSettings?.hideAmountInputOnFirstEntry ?? false
  const { result } = usePromiseResult(
    async () =>
      dependsOnRecipient && recipient ? { recipient, ...(await readAmount(recipient)) } : undefined,
    [dependsOnRecipient, recipient],
  )
  if (!dependsOnRecipient) return { isAsked: true }
  return result?.recipient === recipient ? result : undefined
}
