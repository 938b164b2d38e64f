import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { DappPageRequest } from '@kit/components/DappRequest'
import type { NostrPageQuery } from '@shared/types/nostrPageQuery'

/** Has the user's key do what the site asks. Where no password is remembered, the user is asked for it first. */
export async function answerNostrRequest({
  request,
  autoSign,
}: {
  request: DappPageRequest<NostrPageQuery>
  /** The site's next events need no question. */
  autoSign: boolean
}): Promise<unknown> {
  const { serviceNostr } = backgroundApiProxy
  const { walletId, accountId, networkId, $sourceInfo: sourceInfo } = request
  const account = { walletId, accountId, networkId }
  if ('event' in request) {
    const { event } = request
    const options = { origin: sourceInfo.origin, autoSign }
    return (await serviceNostr.signEvent({ ...account, event, options, sourceInfo })).data
  }
  if ('sigHash' in request) {
    const { sigHash } = request
    return (await serviceNostr.signSchnorr({ ...account, sigHash, sourceInfo })).data
  }
  const { pubkey } = request
  if ('plaintext' in request) {
    const { plaintext } = request
    return (await serviceNostr.encrypt({ ...account, pubkey, plaintext })).data
  }
  const { ciphertext } = request
  return (await serviceNostr.decrypt({ ...account, pubkey, ciphertext })).data
}
