import { useEffect, useState } from 'react'
import type { ExtraRecipientData } from '@kit/components/AddressInput/AccountSelectorAddressBookPlugin'
import type { SendForm } from './useSendForm'

const fields = ['memo', 'note', 'paymentId'] as const

/**
 * Fills in what is saved beside a recipient, for as long as that one stands in the form: with the memo of one customer,
 * an exchange would credit somebody else's payment to them.
 */
export function useSavedTexts({ form }: Pick<SendForm, 'form'>): (texts: ExtraRecipientData) => void {
  const [saved, setSaved] = useState<ExtraRecipientData & { recipient: string }>()
  const { raw, savedTexts } = form.watch('to')

  // Typed, pasted or scanned, a saved recipient is the same one.
  if (savedTexts && saved?.recipient !== raw) setSaved({ ...savedTexts, recipient: raw })

  // What stands there may be wrong for this one, or right.
  useEffect(() => void form.trigger([...fields]), [form, savedTexts])

  useEffect(() => {
    if (!saved) return
    for (const field of fields) {
      const text = saved[field] ?? ''
      const [before, now] = raw === saved.recipient ? ['', text] : [text, '']
      // What the user typed stays.
      if (text && form.getValues(field) === before) form.setValue(field, now, { shouldValidate: true })
    }
  }, [form, raw, saved])

  return (texts) => {
    for (const field of fields) form.setValue(field, texts[field] ?? '', { shouldValidate: true })
    setSaved({ ...texts, recipient: form.getValues('to').raw })
  }
}
