/*
 * Withdraws from the exchange and settles what happened when no answer comes back, without sending
 * the request again.
 */
import { convertHyperLiquidResponse, isWithoutAnswer } from './convertHyperLiquidResponse'
import { createPerpsExchangeClient } from './createPerpsClients'
import type { KelvraPerpsWallet } from './createPerpsWallets'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { lookForOutcome } from './lookForOutcome'
import { toHex } from './toHex'

/** Asks for it once. When the answer is lost, the account's ledger tells, by the number that was signed. */
export async function withdrawFromExchange({
  wallet,
  amount,
  destination,
}: {
  wallet: KelvraPerpsWallet
  amount: string
  destination: string
}): Promise<void> {
  // Fixed here instead of being left to the client, because the same number has to be found in the
  // ledger later.
  const nonce = Date.now()
  const client = await createPerpsExchangeClient({ wallet, nonceManager: () => nonce })
  await convertHyperLiquidResponse(async () => {
    try {
      await client.withdraw3({ amount, destination: toHex(destination) })
    } catch (error) {
      // An error that is an answer is final and needs no lookup.
      if (!isWithoutAnswer(error)) throw error
      const info = await hyperLiquidApiClients.getInfoClient()
      const found = await lookForOutcome(async () => {
        // The exchange's clock may be behind.
        const period = { user: toHex(wallet.address), startTime: nonce - 60_000 }
        const updates = await info.userNonFundingLedgerUpdates(period)
        return updates.find(({ delta }) => delta.type === 'withdraw' && delta.nonce === nonce)
      })
      // An entry in the ledger turns the lost answer into a success. Without one, the first error
      // is passed on.
      if (!found) throw error
    }
  })
}
