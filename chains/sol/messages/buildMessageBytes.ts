/*
 * Turns a message request into the exact bytes to be signed, and tells which of three forms they
 * have. The type picks plain UTF-8 or an off-chain message; for the latter, a given application
 * domain picks the standard form over the legacy one. Other types throw.
 */
import { base58 } from '@scure/base'
import { EMessageTypesSolana } from '@shared/enums/messageTypes'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { OffchainMessage } from './OffchainMessage'

export type MessageKind = 'plain' | 'legacyOffchain' | 'standardOffchain'

const { hexToBytes, utf8ToBytes } = bytesHelpers

/** What an account signs for a message. */
export function buildMessageBytes({
  unsignedMsg: { type, message, applicationDomain },
  signerAddress,
}: {
  unsignedMsg: UnsignedMessage
  signerAddress: string
}): { kind: MessageKind; bytes: Uint8Array } {
  if (type === EMessageTypesSolana.SIGN_MESSAGE) return { kind: 'plain', bytes: utf8ToBytes(message) }
  if (type !== EMessageTypesSolana.SIGN_OFFCHAIN_MESSAGE) throw new NotImplemented()
  if (!applicationDomain) {
    const bytes = hexToBytes(OffchainMessage.createLegacySolanaOffchainMessage(message))
    return { kind: 'legacyOffchain', bytes }
  }
  // The guess leaves room for a header with one signer, which is what is passed here: 85 + 1147 =
  // 1232, just within formats 0 and 1.
  const standard = OffchainMessage.createStandardSolanaOffChainMessage({
    message,
    applicationDomain,
    signerPublicKeys: [base58.decode(signerAddress)],
    format: OffchainMessage.guessMessageFormat(utf8ToBytes(message)),
  })
  return { kind: 'standardOffchain', bytes: hexToBytes(standard) }
}
