import { memo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { ApprovalSettings } from './ApprovalSettings'
import { TokenListSettings } from './TokenListSettings'
import { TxHistorySettings } from './TxHistorySettings'

/** Stands on the tab bar: what there is to set for the list that is shown. */
export const TabHeaderSettings = memo(function TabHeaderSettings({ focusedTab }: { focusedTab: string }) {
  const intl = useIntl()
  if (focusedTab === intl.formatMessage({ id: ETranslations.global_crypto })) return <TokenListSettings />
  if (focusedTab === intl.formatMessage({ id: ETranslations.global_history })) return <TxHistorySettings />
  if (focusedTab === intl.formatMessage({ id: ETranslations.global_approval })) return <ApprovalSettings />
  return null
})
