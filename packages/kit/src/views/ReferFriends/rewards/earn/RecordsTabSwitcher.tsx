/*
 * Switches between the rewards not paid out yet and all of them. It holds no state: the caller
 * passes the current value and changes it in onChange.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { SimpleTabs } from '../../components/SimpleTabs'
import { ERecordsTabValue } from './ERecordsTabValue'

type RecordsTabSwitcherProps = { value: ERecordsTabValue; onChange: (value: ERecordsTabValue) => void }

export function RecordsTabSwitcher({ value, onChange }: RecordsTabSwitcherProps) {
  const { formatMessage } = useIntl()
  // The labels are the texts with which refreshRecords names a list that failed, so a message
  // matches the tab it speaks of. Change them together.
  return (
    <SimpleTabs
      containerStyle={{ px: '$5', pb: '$2' }}
      value={value}
      onChange={onChange}
      tabs={[
        {
          value: ERecordsTabValue.available,
          label: formatMessage({ id: ETranslations.earn_referral_undistributed }),
        },
        {
          value: ERecordsTabValue.total,
          label: formatMessage({ id: ETranslations.referral_referred_total }),
        },
      ]}
    />
  )
}
