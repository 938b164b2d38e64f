import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'

const texts = new Map([
  ['stake', ETranslations.transaction_deposit],
  ['redeem', ETranslations.transaction_request_withdrawal],
  ['withdraw', ETranslations.transaction_withdraw],
  ['claim', ETranslations.transaction_claim],
])

/** Names what was done with a deposit. Labels that aren't known are shown as they are. */
export function useEarnTxLabel(): (label: string) => string {
  const { formatMessage } = useIntl()
  return useCallback(
    (label) => {
      const id = texts.get(label.toLowerCase())
      return id ? formatMessage({ id }) : label
    },
    [formatMessage],
  )
}
