/*
 * Puts a chevron button beside the link that opens a popover with further links. The panel takes
 * its width from the content's own constant, so the two change together. One translated title
 * names the popover and its icon-only button.
 */
import { useIntl } from 'react-intl'
import { IconButton, Popover } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { REFERRAL_LINK_POPOVER_WIDTH, ReferralLinkPopoverContent } from './ReferralLinkPopoverContent'

export function ReferralLinkDropdown({ inviteUrl }: { inviteUrl: string }) {
  const title = useIntl().formatMessage({ id: ETranslations.global_more_links })
  return (
    <Popover
      title={title}
      placement="bottom-end"
      floatingPanelProps={{ width: REFERRAL_LINK_POPOVER_WIDTH }}
      renderTrigger={
        <IconButton icon="ChevronDownSmallOutline" title={title} variant="tertiary" size="small" />
      }
      renderContent={<ReferralLinkPopoverContent inviteUrl={inviteUrl} />}
    />
  )
}
