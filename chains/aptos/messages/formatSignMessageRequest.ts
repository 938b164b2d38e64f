/*
 * Builds the answer to a site's request for a signed message: it picks the wanted facts, and
 * `formatFullMessage` makes one text of them.
 */
import { formatFullMessage, type AptosMessageParts } from '@shared/helpers/aptosMessage'
import { safeParseURL } from '@shared/links/safeParseURL'

type AptosSignMessageRequest = AptosMessageParts & { fullMessage: string }

/** A site says which facts it wants in the message, and the wallet fills them in. */
export function formatSignMessageRequest({
  request: { message, nonce, ...wanted },
  address,
  origin,
  chainId,
}: {
  request: { message: string; nonce: string; address?: boolean; application?: boolean; chainId?: boolean }
  address: string
  origin: string
  chainId: string | number
}): AptosSignMessageRequest {
  // A fact that isn't wanted leaves no key at all, since spreading false or undefined adds
  // nothing. An origin without a readable host is used whole.
  const facts = {
    message,
    nonce,
    ...(wanted.address && { address }),
    ...(wanted.application && { application: safeParseURL(origin)?.host || origin }),
    ...(wanted.chainId && { chainId }),
  }
  return { ...facts, fullMessage: formatFullMessage(facts) }
}
