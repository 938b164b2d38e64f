export const APTOS_SIGN_MESSAGE_PREFIX = 'APTOS'

export type AptosMessageParts = {
  address?: string
  application?: string
  chainId?: string | number
  message: string
  nonce: string
}

/** What an account signs of a message, by Aptos's wallet standard (AIP-62). Devices put the same text together. */
export const formatFullMessage = ({
  address,
  application,
  chainId,
  message,
  nonce,
}: AptosMessageParts): string =>
  [
    APTOS_SIGN_MESSAGE_PREFIX,
    ...(address ? [`address: ${address}`] : []),
    ...(application ? [`application: ${application}`] : []),
    ...(chainId ? [`chainId: ${chainId}`] : []),
    `message: ${message}`,
    `nonce: ${nonce}`,
  ].join('\n')
