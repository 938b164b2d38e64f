import { useRef } from 'react'
import { loadScannedPayment } from '@kit/hooks/scanQrCode/loadScannedPayment'
import { isAskedFor, readPayment } from '@kit/hooks/scanQrCode/readPayment'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { SendForm } from './useSendForm'

/** Fills in what a payment code asks for beside the address: which token, and how much. */
export function useScannedPayment({
  form,
  token: chosen,
  setOrigin,
  setTyping,
  setAmount,
}: Pick<SendForm, 'form' | 'token' | 'setOrigin' | 'setTyping' | 'setAmount'>) {
  const lastAsked = useRef('')
  return async (result: QRCodeResult) => {
    const { accountId, networkId, amount: entered } = form.getValues()
    // What one code asked for isn't meant for the recipient of the next.
    if (lastAsked.current && entered === lastAsked.current) setAmount('')
    lastAsked.current = ''
    const payment = readPayment(result)
    // An NFT has no amount that a code could name.
    if (!payment || payment.network.id !== networkId || !chosen) return
    // Nobody gets as much of this token in place of the one that the code asks for, whether that is found or not.
    if (!isAskedFor(payment, chosen)) setAmount('')
    await tryWithToast(async () => {
      const { token, amount } = await loadScannedPayment({ accountId, result, payment, chosen })
      // Meanwhile the user may have entered somebody else.
      if (form.getValues('to').raw !== payment.address) return
      if (token !== chosen) setOrigin({ accountId, networkId, token })
      if (!amount) return
      setTyping({ amount, isFiat: false })
      setAmount(amount, { isPriced: true })
      lastAsked.current = amount
    })
  }
}
