import type { SendTxResult } from '@shared/types/sendTxResult'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { isRefusal } from './isRefusal'
import type { refreshNonces } from './refreshNonces'
import type { ConfirmedSend, signAndSendTxs } from './signAndSendTxs'

type Send = Omit<ConfirmedSend, 'successfullySentTxs' | 'onSign'> & {
  /** Hears of the transactions as they will be signed, if that isn't as they were prepared. */
  onChange: (unsignedTxs: UnsignedTx[]) => void
}

/**
 * Sends what one page shows. Asked again after a failure it goes on where it stopped, and never pays twice. Gives
 * nothing when the user thought better of it.
 */
export function createSender(steps: {
  refreshNonces: typeof refreshNonces
  signAndSendTxs: typeof signAndSendTxs
}) {
  const successfullySentTxs: string[] = []
  let mayBeSent = false

  return async ({ onChange, ...send }: Send): Promise<SendTxResult[] | undefined> => {
    let { unsignedTxs } = send
    let isSigning = false
    try {
      // Under another nonce, what may have gone out already would be a second payment.
      if (!mayBeSent && send.nonce === undefined) {
        unsignedTxs = await steps.refreshNonces(send)
        if (unsignedTxs !== send.unsignedTxs) onChange(unsignedTxs)
      }
      return await steps.signAndSendTxs({
        ...send,
        unsignedTxs,
        successfullySentTxs,
        onSign: () => {
          isSigning = true
        },
      })
    } catch (error) {
      if (isRefusal(error)) return undefined
      mayBeSent ||= isSigning
      throw error
    } finally {
      mayBeSent ||= successfullySentTxs.length > 0
    }
  }
}
