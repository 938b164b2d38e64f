/*
 * Gathers what the page needs before a message can be confirmed: the signer's address and the
 * parsed meaning.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MessageConfirmParams } from '@shared/routes'
import type { TxDisplay } from '@shared/types/txDisplay'

/** Who signs, and what the message means, if anybody can tell. */
export async function loadMessage({
  accountId,
  networkId,
  unsignedMessage: { message },
  swapInfo,
}: MessageConfirmParams): Promise<{ address: string; display?: TxDisplay; isRead?: boolean }> {
  const { serviceAccount, serviceSignatureConfirm } = backgroundApiProxy
  const account = { accountId, networkId }
  // Both run side by side, and if either fails, so does the whole.
  const [{ address }, parsed] = await Promise.all([
    serviceAccount.getAccount(account),
    serviceSignatureConfirm.parseMessage({ ...account, message, swapInfo }),
  ])
  // Spreading `undefined` adds nothing, so an unparsed message leaves the address alone.
  return { address, ...parsed }
}
