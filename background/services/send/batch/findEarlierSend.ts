import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DecodedTx } from '@shared/types/decodedTx'

/** What a transaction does, whatever it pays for that. */
const describeBody = ({ nonce, encodedTx }: DecodedTx): string =>
  stableStringify({ nonce, encodedTx }, (key, value) => (/gas|fee/i.test(key) ? undefined : value))

/**
 * Who confirms once more after a lost answer signs the same payment with a new fee, and the network refuses it because
 * the first one went out. Then that one is found here.
 */
export async function findEarlierSend({
  backgroundApi: { serviceNetwork, simpleDb },
  decodedTx,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  decodedTx: DecodedTx
  accountAddress: string
}): Promise<DecodedTx | undefined> {
  const { accountId, networkId } = decodedTx
  // Elsewhere two payments may well be alike.
  if (!(await serviceNetwork.getVaultSettings({ networkId })).nonceRequired) return undefined
  const account = { networkId, accountAddress }
  const knownTxs = await Promise.all([
    simpleDb.localHistory.getAccountLocalHistoryPendingTxs(account),
    simpleDb.localHistory.getAccountLocalHistoryConfirmedTxs(account),
  ])
  const body = describeBody(decodedTx)
  const earlierTx = knownTxs.flat().find((tx) => describeBody(tx.decodedTx) === body)?.decodedTx
  if (!earlierTx) return undefined
  const vault = await vaultFactory.getVault({ accountId, networkId })
  return (await vault.isTransactionKnown(earlierTx)) ? earlierTx : undefined
}
