import { base64 } from '@scure/base'
import { web3Errors } from '@bridge/web3Errors'
import {
  getScriptHash,
  readScriptHash,
  writeNeoAddress,
  writeScriptHash,
} from '@chains/neo/addresses/neoAddress'
import { readEncodedTx } from '@chains/neo/transactions/NeoTransaction'
import type { NeoTransaction } from '@chains/neo/transactions/NeoTransaction'
import { readWitnesses } from '@chains/neo/transactions/readWitnesses'
import { writeUnsignedTx } from '@chains/neo/transactions/writeTransaction'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import type { SignedTx } from '@shared/types/signedTx'

const { bytesToText, hexToBytes } = bytesHelpers

/** Sites write bytes as hex, the network's nodes in Base64. */
const toBase64 = (text: unknown): unknown => {
  const [, hex] = /^(?:0x)?((?:[\da-f]{2})+)$/i.exec(String(text)) ?? []
  return hex ? bytesToText(hexToBytes(hex), 'base64') : text
}

const checkCanBeRead = (tx: NeoTransaction): NeoTransaction => {
  writeUnsignedTx(tx)
  return tx
}

/** The chain's library has names of its own for the same fields. */
const readLibraryForm = (fields: Record<string, unknown>): NeoTransaction =>
  readEncodedTx({
    ...fields,
    sysfee: fields.systemFee,
    netfee: fields.networkFee,
    validuntilblock: fields.validUntilBlock,
    witnesses: Array.isArray(fields.witnesses)
      ? fields.witnesses.map((witness) => {
          const { invocationScript, verificationScript } = readFields(witness)
          return { invocation: toBase64(invocationScript), verification: toBase64(verificationScript) }
        })
      : [],
  })

/** What a site has built itself. */
export function readSiteTransaction(transaction: unknown): NeoTransaction {
  const fields = readFields(transaction)
  const readable = { ...fields, script: toBase64(fields.script) }
  for (const read of [readEncodedTx, readLibraryForm]) {
    try {
      return checkCanBeRead(read(readable))
    } catch {
      // It may be in the other form.
    }
  }
  throw web3Errors.provider.custom({ code: 40003, message: 'Invalid transaction' })
}

/** The device could only refuse it, and not before the user has confirmed. */
export function checkIsToSign({ signers }: NeoTransaction, address: string): void {
  const own = getScriptHash(address)
  const isOwn = signers.some(({ account }) => writeScriptHash(readScriptHash(account)) === own)
  if (!isOwn) throw web3Errors.rpc.invalidParams(`The transaction isn’t for ${address} to sign`)
}

/** As the network's nodes write it. */
export function describeSignedTx({ txid: hash, rawTx, encodedTx }: SignedTx) {
  const tx = readEncodedTx(encodedTx)
  const bytes = base64.decode(rawTx)
  const [sender] = tx.signers
  return {
    hash,
    size: bytes.length,
    ...tx,
    sender: sender && writeNeoAddress(readScriptHash(sender.account)),
    witnesses: readWitnesses(bytes.slice(writeUnsignedTx(tx).length)),
  }
}
