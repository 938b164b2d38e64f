import { sha256 } from '@secret/index'
import { SEPERATOR } from '@shared/constants/idSeparator'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const HASH_LENGTH = 42

/** Names an account without its wallet. With the wallet's first EVM address it is the same on every phone. */
export async function buildIndexedAccountIdHash({
  indexedAccountId,
  firstEvmAddress,
  index,
}: {
  indexedAccountId: string
  firstEvmAddress?: string
  index?: number
}): Promise<string> {
  const hasAddress = firstEvmAddress && index !== undefined
  const text = hasAddress ? firstEvmAddress + SEPERATOR + index : indexedAccountId
  const digest = await sha256(bytesHelpers.utf8ToBytes(text))
  return bytesHelpers.bytesToHex(digest).slice(-HASH_LENGTH)
}
