import { vaultFactory } from '@chains/vaultFactory'
import { stableStringify } from '@shared/helpers/stableStringify'
import { askWhetherSent } from '../broadcast/askWhetherSent'
import { SendOutcomeUnknown } from '../broadcast/SendOutcomeUnknown'
import type { RememberedTx, SentTx } from './SendMemory'

type Send = Omit<RememberedTx, 'signedTx'>

/** What a transaction does, whatever it pays for that. */
const describeBody = ({ decodedTx, ...purpose }: Send): string => {
  const { accountId, networkId, nonce, encodedTx } = decodedTx
  const changesWithFee = purpose.isMaxSend ? /gas|fee|^value$/i : /gas|fee/i
  return stableStringify({ accountId, networkId, nonce, encodedTx, ...purpose }, (key, value) =>
    changesWithFee.test(key) ? undefined : value,
  )
}

/**
 * Who confirms once more after a lost answer signs the same payment with a new fee, and the network refuses it because
 * the first one went out. Then that one is found here. Throws while nobody can tell whether it did.
 */
export async function findEarlierSend({
  sentTxs,
  refusal,
  ...send
}: Send & { sentTxs: RememberedTx[]; refusal: unknown }): Promise<SentTx | undefined> {
  const vault = await vaultFactory.getVault(send.decodedTx)
  // Without nonces, two payments may well be alike.
  if (!(await vault.getVaultSettings()).nonceRequired) return undefined
  const body = describeBody(send)
  let isUnknown = false
  for (const { signedTx, ...earlier } of sentTxs) {
    if (describeBody(earlier) !== body) continue
    const isSent = await askWhetherSent({ vault, txid: signedTx.txid })
    if (isSent) return { signedTx, decodedTx: earlier.decodedTx }
    isUnknown ||= isSent === undefined
  }
  if (isUnknown) throw new SendOutcomeUnknown({ cause: refusal })
  return undefined
}
