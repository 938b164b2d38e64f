import { findSenderOf } from '@kit/utils/findSenderOf'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { getAccountIdOnNetwork } from './getAccountIdOnNetwork'

/** The account that the user is in, or what it is on another network. */
export async function findPayer({ account, network }: { account: NetworkAccount; network: ServerNetwork }) {
  if (account.impl === network.impl) return account.id
  const accountId = await getAccountIdOnNetwork({ account, network })
  const { indexedAccountId } = account
  return findSenderOf({ token: { accountId, networkId: network.id }, indexedAccountId })
}
