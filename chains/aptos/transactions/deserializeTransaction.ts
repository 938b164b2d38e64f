/*
 * Reads a transaction from its bytes or hex without being told its kind. It tries the simple form
 * first and then the one with several signers, and takes a form only if it uses up all the bytes.
 */
import { Deserializer, MultiAgentTransaction, SimpleTransaction } from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'

type Kind = { deserialize: (deserializer: Deserializer) => AnyRawTransaction }

/** Nothing when bytes are left over: they would belong to the other kind. */
function readWhole({ bytes, kind }: { bytes: Uint8Array; kind: Kind }): AnyRawTransaction | undefined {
  const deserializer = new Deserializer(bytes)
  const transaction = kind.deserialize(deserializer)
  return deserializer.remaining() === 0 ? transaction : undefined
}

function readSimple(bytes: Uint8Array): AnyRawTransaction | undefined {
  try {
    // A failure here isn't final, for the bytes may still be of the other kind.
    return readWhole({ bytes, kind: SimpleTransaction })
  } catch {
    return undefined
  }
}

function readMultiAgent(bytes: Uint8Array): AnyRawTransaction | undefined {
  try {
    return readWhole({ bytes, kind: MultiAgentTransaction })
  } catch {
    throw new KelvraLocalError('Failed to deserialize transaction')
  }
}

/** With one signer or with several. The bytes don't say which. */
export function deserializeTransaction(given: string | Uint8Array): AnyRawTransaction {
  const bytes = typeof given === 'string' ? bytesHelpers.hexToBytes(hexHelpers.stripHexPrefix(given)) : given
  // With one further signer, the simple form takes the list's length of 1 for "has a fee payer"
  // and the signer's address for the payer's. The byte left over at the end gives it away.
  const transaction = readSimple(bytes) ?? readMultiAgent(bytes)
  if (transaction) return transaction
  throw new KelvraLocalError(
    'Transaction data does not match either SimpleTransaction or MultiAgentTransaction format',
  )
}
