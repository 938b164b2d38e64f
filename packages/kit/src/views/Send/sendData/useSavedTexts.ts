import { useEffect, useState } from 'react'
import type { ExtraRecipientData } from '@kit/components/AddressInput/AccountSelectorAddressBookPlugin'
import type { SendDataInputParams } from '@shared/routes'
import type { SendForm } from './useSendForm'

const fields = ['memo', 'note', 'paymentId'] as const

type SavedTexts = ExtraRecipientData & {
  recipient: string
  /** What was saved beside the same recipient until now. */
  former?: ExtraRecipientData
}

const hasOthers = (saved: ExtraRecipientData, texts: ExtraRecipientData): boolean =>
  fields.some((field) => (saved[field] ?? '') !== (texts[field] ?? ''))

/**
 * Fills in what is saved beside a recipient, for as long as that one stands in the form: with the memo of one customer,
 * an exchange would credit somebody else's payment to them. A memo that came with the order to pay counts in its place.
 */
export function useSavedTexts(
  { form }: Pick<SendForm, 'form'>,
  { address, memo }: Pick<SendDataInputParams, 'address' | 'memo'>,
): {
  fillInSaved: (texts: ExtraRecipientData) => void
  /** The order's memo, while its recipient stands in the form. */
  orderedText?: string
} {
  const [saved, setSaved] = useState<SavedTexts>()
  const { raw, savedTexts } = form.watch('to')
  const orderedText = raw === address ? memo : undefined
  const texts = orderedText ? { memo, note: memo, paymentId: memo } : savedTexts

  // Typed, pasted or scanned, a saved recipient is the same one. The address book may change while the form is open.
  if (texts && (saved?.recipient !== raw || hasOthers(saved, texts))) {
    setSaved({ ...texts, recipient: raw, former: saved?.recipient === raw ? saved : undefined })
  }

  // What stands there may be wrong for this one, or right.
  useEffect(() => void form.trigger([...fields]), [form, savedTexts, orderedText])

  useEffect(() => {
    if (!saved) return
    for (const field of fields) {
      const text = saved[field] ?? ''
      const former = saved.former?.[field] ?? ''
      const [before, now] = raw === saved.recipient ? [['', former], text] : [[text], '']
      // What the user typed stays.
      if ((text || former) && before.includes(form.getValues(field))) {
        form.setValue(field, now, { shouldValidate: true })
      }
    }
  }, [form, raw, saved])

  const fillInSaved = (picked: ExtraRecipientData) => {
    for (const field of fields) form.setValue(field, picked[field] ?? '', { shouldValidate: true })
    setSaved({ ...picked, recipient: form.getValues('to').raw })
  }
  return { fillInSaved, orderedText }
}
