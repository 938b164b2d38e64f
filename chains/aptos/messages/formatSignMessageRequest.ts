import { safeParseURL } from '@shared/links/safeParseURL'

export const APTOS_SIGN_MESSAGE_PREFIX = 'APTOS'

type Facts = { address?: string; application?: string; chainId?: string | number }
type AptosSignMessageRequest = Facts & { message: string; nonce: string; fullMessage: string }

/** What gets signed. Devices put the same text together. */
export const formatFullMessage = ({
  address,
  application,
  chainId,
  message,
  nonce,
}: Omit<AptosSignMessageRequest, 'fullMessage'>): string =>
  [
    APTOS_SIGN_MESSAGE_PREFIX,
    ...(address ? [`address: ${address}`] : []),
    ...(application ? [`application: ${application}`] : []),
    ...(chainId ? [`chainId: ${chainId}`] : []),
    `message: ${message}`,
    `nonce: ${nonce}`,
  ].join('\n')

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
  const facts = {
    message,
    nonce,
    ...(wanted.address && { address }),
    ...(wanted.application && { application: safeParseURL(origin)?.host || origin }),
    ...(wanted.chainId && { chainId }),
  }
  return { ...facts, fullMessage: formatFullMessage(facts) }
}
