import { readNodeWords } from '@chains/base/nodes/readNodeWords'
import { vaultFactory } from '@chains/vaultFactory'
import { checkNeverArrived, findRequestError } from '@shared/ipTable/mayRepeatRequest'

/** So a phone without a connection fails: it can't find out where to send to. */
const nameUnknown = /^(ENOTFOUND|EAI_AGAIN)$/

/**
 * Sends what a site had signed, and gives its id. Unless the network has refused it or it never left the phone, it may
 * be out: after an error, the site would have the user pay once more.
 */
export async function sendForSite({
  readTxid,
  send,
  ...account
}: {
  accountId: string
  networkId: string
  /** From the bytes. */
  readTxid: () => string | Promise<string>
  send: () => Promise<string>
}): Promise<string> {
  try {
    return await send()
  } catch (error) {
    const refusal = (await vaultFactory.getVault(account)).readRefusal(error)
    const isRefused = refusal ? refusal.kind !== 'known' : readNodeWords(error) !== undefined
    const hasNeverLeft = checkNeverArrived(error) || nameUnknown.test(findRequestError(error)?.code ?? '')
    if (isRefused || hasNeverLeft) throw error
    return readTxid()
  }
}
