import { readNodeWords } from '@chains/base/nodes/readNodeWords'
import { vaultFactory } from '@chains/vaultFactory'

/**
 * Sends what a site had signed, and gives its id. Unless the network has refused it, it may be out: after an error, the
 * site would have the user pay once more.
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
    if (isRefused) throw error
    return readTxid()
  }
}
