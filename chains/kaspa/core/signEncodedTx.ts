import type { SignedTx } from '@shared/types/signedTx'
import { checkAmounts } from './checkAmounts'
import { buildTokenTxs } from '../krc20/buildTokenTxs'
import type { EncodedTxKaspa } from '../transactions/encodedTx'
import { getTxId } from '../transactions/hashes'
import { toTransaction } from '../transactions/kaspaTx'
import type { KaspaTx } from '../transactions/kaspaTx'
import { writeRawTx } from '../transactions/writeRawTx'

/** A token's payment is known by its second half, which is signed at once: without it, the first would lock coins for good. */
export async function signEncodedTx({
  encodedTx,
  sign,
}: {
  encodedTx: EncodedTxKaspa
  /** Gives a signature for each input, as hex. */
  sign: (tx: KaspaTx) => Promise<string[]>
}): Promise<SignedTx<EncodedTxKaspa>> {
  const finish = async (tx: KaspaTx, shownScript?: string) => {
    checkAmounts(tx)
    return { txid: getTxId(tx), rawTx: writeRawTx({ tx, signatures: await sign(tx), shownScript }) }
  }
  const { commitScriptHex } = encodedTx
  if (commitScriptHex === undefined) return { ...(await finish(toTransaction({ encodedTx }))), encodedTx }
  const { commit, reveal } = buildTokenTxs(encodedTx)
  const commitTx = await finish(commit)
  return { ...(await finish(reveal, commitScriptHex)), commitTx, encodedTx }
}
