import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

type Params = { account: { networkId: string; accountXpub?: string }; tx: AccountHistoryTx }

/** Whether a history entry can be the account's. Chains without extended public keys leave them empty. */
export function isAccountCompatibleWithTx({ account, tx }: Params): boolean {
  const { networkId, xpub } = tx.decodedTx
  return account.networkId === networkId && (account.accountXpub || '') === (xpub || '')
}
