import { vaultFactory } from '@chains/vaults/vaultFactory'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DecodedTx } from '@shared/types/decodedTx'
import { askWhetherSent } from '../broadcast/askWhetherSent'
import type { SentTx } from './SendMemory'

/** What a transaction does, whatever it pays for that. */
const describeBody = ({ accountId, networkId, nonce, encodedTx }: DecodedTx): string =>
  stableStringify({ accountId, networkId, nonce, encodedTx }, (key, value) =>
    /gas|fee/i.test(key) ? undefined : value,
  )

/**
 * Who confirms once more after a lost answer signs the same payment with a new fee, and the network refuses it because
 * the first one went out. Then that one is found here.
 */
export async function findEarlierSend({
  decodedTx,
  sentTxs,
}: {
  decodedTx: DecodedTx
  sentTxs: SentTx[]
}): Promise<SentTx | undefined> {
  const vault = await vaultFactory.getVault(decodedTx)
  // Without nonces, two payments may well be alike.
  if (!(await vault.getVaultSettings()).nonceRequired) return undefined
  const body = describeBody(decodedTx)
  for (const sent of sentTxs) {
    const isSame = describeBody(sent.decodedTx) === body
    if (isSame && (await askWhetherSent({ vault, txid: sent.signedTx.txid }))) return sent
  }
  return undefined
}
