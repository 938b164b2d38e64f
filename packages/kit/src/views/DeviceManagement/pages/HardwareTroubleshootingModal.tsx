/*
 * Shows help for a device that isn't found: a short introduction, an accordion about connection
 * trouble and a way to get in touch. The contact button sits in the footer's cancel slot, so
 * `onCancel` opens the support chat here and doesn't stand for leaving the page.
 */
import { useIntl } from 'react-intl'
import { Page, SizableText } from '@components/index'
import { ConnectionTroubleShootingAccordion } from '@kit/components/Hardware/ConnectionTroubleShootingAccordion'
import { showIntercom } from '@kit/utils/showIntercom'
import { ETranslations } from '@shared/locale/ETranslations'

/** What to try when a device isn't found. */
export default function HardwareTroubleshootingModal() {
  const { formatMessage } = useIntl()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.device_help })} />
      <Page.Body px="$5" pt="$2" pb="$5" gap="$4">
        <SizableText size="$bodyLg" color="$textSubdued">
          {formatMessage({ id: ETranslations.device_help_desc })}
        </SizableText>
        <ConnectionTroubleShootingAccordion />
      </Page.Body>
      <Page.Footer
        onCancelText={formatMessage({ id: ETranslations.global_contact_us })}
        onCancel={() => void showIntercom()}
      />
    </Page>
  )
}
