/*
 * A small button that opens the page of referred friends. Both hooks are called within the JSX and
 * so must stay unconditional.
 */
import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useNavigateToYourReferred } from '../hooks/useNavigateToPages'

export const ReferralListButton = () => (
  <Button
    variant="tertiary"
    size="small"
    iconAfter="ChevronRightSmallOutline"
    mr="$-2"
    onPress={useNavigateToYourReferred()}
  >
    {useIntl().formatMessage({ id: ETranslations.referral_referral_list })}
  </Button>
)
