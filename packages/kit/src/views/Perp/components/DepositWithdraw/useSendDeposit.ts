import { useRef, useState } from 'react'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { SwapToken } from '@shared/types/swapToken'

/** Sends a deposit once, however often it is asked for. Closes the form when it is out. */
export function useSendDeposit({ accountId, onClose }: { accountId: string; onClose: () => void }) {
  const [isSending, setIsSending] = useState(false)
  /** The button itself is off only after the next rendering, and the page is there until it has slid away. */
  const isBusy = useRef(false)
  const [isNotSent, setIsNotSent] = useState(false)
  /** What is asked for again is the payment that may be on its way. */
  const step = useRef({ key: '', uuid: '' })

  /** `pay` answers whether it went out, and never pays twice for the same `uuid`. */
  const send = async (token: SwapToken, amount: string, pay: (uuid: string) => Promise<boolean>) => {
    if (isBusy.current) return
    isBusy.current = true
    const key = [accountId, token.networkId, token.contractAddress, amount].join(' ')
    if (step.current.key !== key) step.current = { key, uuid: generateUUID() }
    const { uuid } = step.current
    setIsSending(true)
    let isSent = false
    await tryWithToast(async () => {
      isSent = await pay(uuid)
    })
    if (isSent) {
      onClose()
      return
    }
    isBusy.current = false
    setIsSending(false)
    setIsNotSent(true)
  }
  return { isSending, isNotSent, setIsNotSent, send }
}
