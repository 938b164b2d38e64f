import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getScriptHash, writeNeoAddress, writeScriptHash } from '../addresses/neoAddress'
import { writeContractCalls } from './writeContractCalls'

const { bytesToHex, hexToBytes } = bytesHelpers

export type NeoTransfer = { from: string; to: string; tokenScriptHash: string; units: bigint }

export const writeTransferScript = ({ from, to, tokenScriptHash, units }: NeoTransfer): Uint8Array =>
  writeContractCalls([
    {
      scriptHash: tokenScriptHash,
      operation: 'transfer',
      args: [
        { type: 'Hash160', value: getScriptHash(from) },
        { type: 'Hash160', value: getScriptHash(to) },
        { type: 'Integer', value: units.toString() },
        // What the recipient, if it is a contract, is told with it.
        { type: 'Any' },
      ],
    },
  ])

/** No data, an amount, two accounts, and the transfer of a contract by NEP-17. */
const pattern =
  /^0b(?<units>(?:1[\da-f]|20)|0[0-5][\da-f]+?)0c14(?<to>[\da-f]{40})0c14(?<from>[\da-f]{40})14c01f0c087472616e736665720c14(?<token>[\da-f]{40})41[\da-f]{8}$/

/** Nothing for a script that does something else, or more. */
export function readTransferScript(script: Uint8Array): NeoTransfer | undefined {
  const {
    units: written = '',
    to = '',
    from = '',
    token = '',
  } = pattern.exec(bytesToHex(script))?.groups ?? {}
  if (!token) return undefined
  const transfer: NeoTransfer = {
    from: writeNeoAddress(hexToBytes(from)),
    to: writeNeoAddress(hexToBytes(to)),
    tokenScriptHash: writeScriptHash(hexToBytes(token)),
    units: readInteger(hexToBytes(written)),
  }
  const isSame = bytesToHex(writeTransferScript(transfer)) === bytesToHex(script)
  return isSame && transfer.units >= 0n ? transfer : undefined
}

/** The reverse of `ScriptWriter.pushInteger`. */
function readInteger([code = 0, ...bytes]: Uint8Array): bigint {
  if (bytes.length === 0) return BigInt(code - 0x10)
  return BigInt.asIntN(bytes.length * 8, BigInt(`0x${bytesToHex(Uint8Array.from(bytes).toReversed())}`))
}
