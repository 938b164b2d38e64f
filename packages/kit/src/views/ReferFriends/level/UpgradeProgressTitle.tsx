/*
 * Titles the progress section, with a role and level that let screen readers find it as a
 * second-level heading.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export const UpgradeProgressTitle = () => (
  <SizableText role="heading" aria-level={2} size="$headingLg">
    {useIntl().formatMessage({ id: ETranslations.referral_upgrade_progress })}
  </SizableText>
)
