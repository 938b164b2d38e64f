import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeAddress } from '../addresses/kaspaAddress'
import { hash } from '../transactions/hashes'
import { toOutput } from '../transactions/kaspaTx'
import { writeTransferScript } from './transferScript'
import type { TokenTransfer } from './transferScript'

const { bytesToHex, hexToBytes } = bytesHelpers

/** Where the first half of a token's payment pays to. Only the account's key can get it back. */
export function buildCommitTxInfo({
  accountAddress,
  transfer,
}: {
  accountAddress: string
  transfer: TokenTransfer
}): { commitAddress: string; commitScriptHex: string } {
  const { script } = toOutput({ address: accountAddress, amount: 0n })
  const commitScriptHex = writeTransferScript({ publicKey: script.slice(2, -2), transfer })
  const scriptHash = bytesToHex(hash([hexToBytes(commitScriptHex)]))
  return { commitAddress: writeAddress('scriptHash', scriptHash), commitScriptHex }
}
