import { RawTx } from '@scure/btc-signer'
import { sha256 } from '@noble/hashes/sha2.js'
import { UnreadableAnswerError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import type { BtcTxInput } from '@shared/types/btcEncodedTx'
import { readPreviousTx } from './readPreviousTx'

type PreviousTx = ReturnType<typeof readPreviousTx>

/**
 * What paid these coins, by id: it proves that each is worth what the payment says. Large ones take long to read, so each
 * is read once, however many coins came from it.
 */
export async function findPreviousTxs({
  inputs,
  previousTxs,
}: {
  inputs: readonly BtcTxInput[]
  /** Raw transactions by id. */
  previousTxs: Record<string, string>
}): Promise<Map<string, PreviousTx>> {
  const found = new Map<string, PreviousTx>()
  for (const { txid, vout, address, value } of inputs) {
    if (!found.has(txid)) {
      const rawTx = previousTxs[txid]
      if (!rawTx) throw new UnreadableAnswerError(`The transaction that paid ${address} is missing: ${txid}`)
      found.set(txid, readProvenTx({ txid, rawTx }))
      // Hundreds of them take seconds, in which the screens would stand still.
      if (found.size % 4 === 0) await wait(0)
    }
    if (found.get(txid)?.outputs[vout]?.amount !== BigInt(value)) {
      throw new UnreadableAnswerError(`The coin of ${txid} isn't worth ${value}`)
    }
  }
  return found
}

/** Refuses one with another id. The library checks ids, too, but takes twenty times as long. */
function readProvenTx({ txid, rawTx }: { txid: string; rawTx: string }): PreviousTx {
  const previousTx = readPreviousTx(bytesHelpers.hexToBytes(rawTx))
  // By BIP-141, signatures of segwit don't count for the id.
  const id = sha256(sha256(RawTx.encode({ ...previousTx, segwitFlag: false }))).toReversed()
  if (bytesHelpers.bytesToHex(id) === txid) return previousTx
  throw new UnreadableAnswerError(`The transaction that was given for ${txid} is another one`)
}
