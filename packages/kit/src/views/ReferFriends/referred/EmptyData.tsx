/*
 * Fills the place of a list of referred people when there is nobody to show.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function EmptyData() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="PeopleOutline"
      title={formatMessage({ id: ETranslations.referral_referred_empty })}
      description={formatMessage({ id: ETranslations.referral_reward_empty_desc })}
    />
  )
}
