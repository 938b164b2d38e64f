import { Script } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { EncodedTxKaspa } from '../transactions/encodedTx'
import { getTxId } from '../transactions/hashes'
import { getFee, toOutput, toTransaction } from '../transactions/kaspaTx'
import type { KaspaTx } from '../transactions/kaspaTx'
import { getMass } from '../transactions/mass'

/** Of the second half. A payment of coins has none. */
export function getRevealMass({
  commitScriptHex,
  changeAddress,
}: Pick<EncodedTxKaspa, 'commitScriptHex' | 'changeAddress'>): number {
  if (commitScriptHex === undefined) return 0
  const output = toOutput({ address: changeAddress, amount: 1n })
  const shownScript = Script.encode([bytesHelpers.hexToBytes(commitScriptHex)])
  return getMass({ inputs: [{ ...output, txid: '', vout: 0 }], outputs: [output] }, shownScript.length)
}

/** Both halves of a token's payment. Ids don't cover signatures, so the second can be signed along with the first. */
export function buildTokenTxs(encodedTx: EncodedTxKaspa): { commit: KaspaTx; reveal: KaspaTx } {
  const { feeInfo, changeAddress } = encodedTx
  const revealFee = getFee({ price: feeInfo.price, limit: String(getRevealMass(encodedTx)) })
  const commit = toTransaction({ encodedTx, fee: getFee(feeInfo) - revealFee })
  const coin = checkIsDefined(commit.outputs[0])
  return {
    commit,
    reveal: {
      inputs: [{ ...coin, txid: getTxId(commit), vout: 0 }],
      outputs: [toOutput({ address: changeAddress, amount: coin.amount - revealFee })],
    },
  }
}
