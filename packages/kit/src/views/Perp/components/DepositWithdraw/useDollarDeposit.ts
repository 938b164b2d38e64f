/*
 * Pays the exchange's own dollar by a plain transfer, with no quote and no swap. The amount is
 * checked first, then the journal is searched for the `uuid`, and only then does the user get
 * something to confirm.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { useSignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { checkArrives } from './depositLimits'
import type { SelectedPerpsAccount } from './SelectedPerpsAccount'

/** Pays dollars straight to the exchange. Answers whether they went out; the same `uuid` never pays twice. */
export function useDollarDeposit({ accountId, accountAddress: from }: SelectedPerpsAccount) {
  const networkId = PERPS_NETWORK_ID
  const { normalizeTxConfirm } = useSignatureConfirm({ accountId, networkId })
  const isWanted = useIsMounted()
  return async (amount: string, uuid: string): Promise<boolean> => {
    checkArrives(amount)
    // A payment already in the journal counts as sent, so a repeated request ends here without a
    // second transfer.
    if (await backgroundApiProxy.serviceJournal.findPayment({ accountId, networkId, uuid })) return true
    // Turns the callbacks into one answer: true when sent, false when the user cancels, and a
    // rejection when the confirmation itself fails.
    return new Promise((resolve, reject) => {
      const transfer = { from, to: HYPERLIQUID_DEPOSIT_ADDRESS, amount, tokenInfo: USDC_TOKEN_INFO }
      normalizeTxConfirm({
        transfersInfo: [{ ...transfer, isOrdered: true }],
        uuid,
        isWanted,
        onSuccess: () => resolve(true),
        onCancel: () => resolve(false),
      }).catch(reject)
    })
  }
}
