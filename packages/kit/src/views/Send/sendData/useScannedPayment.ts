import { loadScannedPayment } from '@kit/hooks/scanQrCode/loadScannedPayment'
import { readPayment } from '@kit/hooks/scanQrCode/readPayment'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { SendForm } from './useSendForm'

/** Fills in what a payment code asks for beside the address: which token, and how much. */
export function useScannedPayment(send: SendForm) {
  const { form, token: chosen, setOrigin, setTyping, setAmount } = send
  return async (result: QRCodeResult) => {
    const { accountId, networkId } = form.getValues()
    const payment = readPayment(result)
    // An NFT has no amount that a code could name.
    if (!payment || payment.network.id !== networkId || !chosen) return
    await tryWithToast(async () => {
      const { token, amount } = await loadScannedPayment({ accountId, result, payment, chosen })
      // Meanwhile the user may have entered somebody else.
      if (form.getValues('to').raw !== payment.address) return
      if (token !== chosen) setOrigin({ accountId, networkId, token })
      if (!amount) return
      setTyping({ amount, isFiat: false })
      setAmount(amount)
    })
  }
}
