import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import type { Transaction } from 'algosdk'
import { readEncodedTx } from '../transactions/encodedTx'
import { MAINNET_GENESIS_HASH } from './genesisHash'

/** All of a group, one after the other. It goes out as one piece, and by the id of its first. */
export async function signTxs({
  encodedTx,
  signerAddress,
  sign,
}: {
  encodedTx: unknown
  signerAddress: string
  sign: (tx: Transaction) => Promise<Uint8Array>
}): Promise<SignedTx> {
  const txs = readEncodedTx(encodedTx)
  const stranger = txs.find(({ sender }) => sender.toString() !== signerAddress)?.sender
  if (stranger) throw new KelvraLocalError(`The transaction is from ${stranger}, not from ${signerAddress}`)
  // A server or a site names it: the signature would pay there, whatever network the user is shown.
  if (txs.some(({ genesisHash }) => !genesisHash || base64.encode(genesisHash) !== MAINNET_GENESIS_HASH)) {
    throw new KelvraLocalError('The transaction is for another network')
  }
  const signed: Uint8Array[] = []
  for (const tx of txs) signed.push(tx.attachSignature(signerAddress, await sign(tx)))
  const rawTx = base64.encode(Uint8Array.from(signed.flatMap((bytes) => [...bytes])))
  return { txid: txs[0]?.txID() ?? '', rawTx, encodedTx }
}
