import type { SendTxResult } from '@shared/types/sendTxResult'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { createSentInPart } from '@kit/utils/createSentInPart'
import { holdExitWhile } from '@kit/utils/holdExitWhile'
import { isRefusal } from '@kit/utils/isRefusal'
import type { refreshNonces } from './refreshNonces'
import type { ConfirmedSend, signAndSendTxs } from './signAndSendTxs'

type Send = Omit<ConfirmedSend, 'successfullySentTxs' | 'repeatedIds' | 'begunAt'> & {
  /** Hears of the transactions as they will be signed, if that isn't as they were prepared. */
  onChange: (unsignedTxs: UnsignedTx[]) => void
}

/**
 * Sends what one page shows. Asked again after a failure, it goes on where it stopped, with the nonces that are free
 * now: what may have gone out already is known by its `uuid` and isn't signed anew. Gives nothing when the user thought
 * better of it.
 */
export function createSender(steps: {
  refreshNonces: typeof refreshNonces
  signAndSendTxs: typeof signAndSendTxs
}) {
  const successfullySentTxs: string[] = []
  const repeatedIds = new Set<string>()
  const isSent = ({ uuid = '' }: UnsignedTx) => successfullySentTxs.includes(uuid)

  /** What went out has its nonce for good. */
  async function takeFreeNonces(send: Send): Promise<UnsignedTx[]> {
    const leftTxs = send.unsignedTxs.filter((unsignedTx) => !isSent(unsignedTx))
    const refreshedTxs = await steps.refreshNonces({ ...send, unsignedTxs: leftTxs })
    if (refreshedTxs === leftTxs) return send.unsignedTxs
    const unsignedTxs = [...send.unsignedTxs.filter(isSent), ...refreshedTxs]
    send.onChange(unsignedTxs)
    return unsignedTxs
  }

  async function sendOnce(send: Send): Promise<SendTxResult[] | undefined> {
    const begunAt = Date.now()
    const unsignedTxs = send.nonce === undefined ? await takeFreeNonces(send) : send.unsignedTxs
    return steps.signAndSendTxs({ ...send, unsignedTxs, successfullySentTxs, repeatedIds, begunAt })
  }

  return async (send: Send): Promise<SendTxResult[] | undefined> => {
    try {
      return await holdExitWhile(() => sendOnce(send))
    } catch (error) {
      if (successfullySentTxs.length > 0) throw createSentInPart(error)
      if (!isRefusal(error)) throw error
      return undefined
    }
  }
}
