import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'

const texts = new Map([
  ['stake', ETranslations.earn_deposit],
  ['redeem', ETranslations.earn_redeem],
  ['withdraw', ETranslations.global_withdraw],
  ['claim', ETranslations.earn_claim],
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
