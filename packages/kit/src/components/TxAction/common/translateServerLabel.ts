import type { IntlShape } from 'react-intl'
import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import { ETranslations } from '@shared/locale/ETranslations'

const plainLabels: Record<string, ETranslations | undefined> = {
  [EOnChainHistoryTxType.Send]: ETranslations.transaction_send,
  [EOnChainHistoryTxType.Receive]: ETranslations.transaction_receive,
  [EOnChainHistoryTxType.Approve]: ETranslations.transaction_approve,
  Swap: ETranslations.swap_page_swap,
  Deposit: ETranslations.transaction_deposit,
  Withdraw: ETranslations.transaction_withdraw,
  Claim: ETranslations.transaction_claim,
  'Request withdrawal': ETranslations.transaction_request_withdrawal,
  'Bridge payout': ETranslations.transaction_bridge_payout,
  'Contract Interaction': ETranslations.transaction__contract_interaction,
}

/** A server's own name for a transaction stays as it is. The plain English ones are told in the user's language. */
export function translateServerLabel(label: string | undefined, { formatMessage }: IntlShape): string {
  const name = label ?? ''
  // Contracts name their functions, also "toString".
  const id = Object.hasOwn(plainLabels, name) ? plainLabels[name] : undefined
  return id ? formatMessage({ id }) : name
}
