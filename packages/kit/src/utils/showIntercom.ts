import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SUPPORT_CHAT_URL } from '@shared/constants/buildSettings'
import { openPrivateUrlInApp } from '@shared/links/openUrl'
import { buildIntercomUrl, getCustomerJWT, getInstanceId } from '@shared/links/supportChat'

/** Opens the chat with the support, which learns of the request that it is about. */
export async function showIntercom({ requestId }: { requestId?: string } = {}): Promise<void> {
  const [token, instanceId] = await Promise.all([
    getCustomerJWT(backgroundApiProxy),
    getInstanceId(backgroundApiProxy),
  ])
  openPrivateUrlInApp(buildIntercomUrl(SUPPORT_CHAT_URL, { token, instanceId, requestId }), 'Support')
}
