import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { buildBindingRequest } from '@shared/endpoints/buildBindingRequest'
import { KelvraLocalError } from '@shared/errors'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

/** Signs without asking again, where the password is still known. Null where the user has to confirm. */
export async function autoSignBoundReferralCodeMessageByHDWallet({
  backgroundApi: { serviceAccount, servicePassword, serviceSend },
  unsignedMessage,
  networkId,
  accountId,
}: {
  backgroundApi: BackgroundApi
  unsignedMessage: UnsignedMessage
  networkId: string
  accountId: string
}): Promise<string | null> {
  if (!accountHelpers.isHdAccount({ accountId })) return null
  if (!servicePassword.getCachedPassword()) return null
  const { address } = await serviceAccount.getAccount({ accountId, networkId })
  const [, inviteCode = ''] = /^Code: (.+)$/m.exec(unsignedMessage.message) ?? []
  const { type, message } = buildBindingRequest({ address, networkId, inviteCode })
  // Whoever could have another text signed in silence could take all that the account has.
  if (unsignedMessage.type !== type || unsignedMessage.message !== message) {
    throw new KelvraLocalError('Only a binding to a referral code is signed without asking')
  }
  return serviceSend.signMessage({ unsignedMessage: { type, message }, networkId, accountId })
}
