import type { IntlShape } from 'react-intl'
import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import { ETranslations } from '@shared/locale/ETranslations'

const plainLabels: Record<string, ETranslations | undefined> = {
  [EOnChainHistoryTxType.Send]: ETranslations.global_send,
  [EOnChainHistoryTxType.Receive]: ETranslations.global_receive,
  [EOnChainHistoryTxType.Approve]: ETranslations.global_approve,
  Swap: ETranslations.global_swap,
  Deposit: ETranslations.earn_deposit,
  Withdraw: ETranslations.global_withdraw,
  Claim: ETranslations.earn_claim,
  'Request withdrawal': ETranslations.earn_redeem,
  'Contract Interaction': ETranslations.transaction__contract_interaction,
}

/** A server's own name for a transaction stays as it is. The plain English ones are told in the user's language. */
export function translateServerLabel(label: string | undefined, { formatMessage }: IntlShape): string {
  const id = plainLabels[label ?? '']
  return id ? formatMessage({ id }) : (label ?? '')
}
