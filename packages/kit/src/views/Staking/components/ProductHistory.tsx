import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalStakingRoutes, type EarnProductParams } from '@shared/routes'
import type { EarnActionRecord } from '@shared/types/earnText'
import { useOpenStakingPage } from '../hooks/useOpenStakingPage'
import { HeaderRight } from './HeaderRight'

type ProductHistoryProps = {
  product: EarnProductParams
  stakeTag: string | undefined
  /** As the server has it, where that is known. */
  historyAction?: EarnActionRecord
  onRefresh?: () => unknown
}

/** Leads to what an account has paid for a product, and tells what is on its way. */
export function ProductHistory({ product, stakeTag = '', historyAction, onRefresh }: ProductHistoryProps) {
  const { formatMessage } = useIntl()
  const openPage = useOpenStakingPage()
  const { accountId, networkId } = product
  return (
    <HeaderRight
      accountId={accountId}
      networkId={networkId}
      stakeTag={stakeTag}
      historyAction={
        historyAction ?? { type: 'history', text: formatMessage({ id: ETranslations.global_history }) }
      }
      onHistory={() => openPage(EModalStakingRoutes.HistoryList, { ...product, stakeTag })}
      onRefresh={onRefresh}
    />
  )
}
