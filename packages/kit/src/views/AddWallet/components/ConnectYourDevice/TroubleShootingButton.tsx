import { useIntl } from 'react-intl'
import { Accordion, Icon, SizableText, useLasting } from '@components/index'
import { ConnectionTroubleShootingAccordion } from '@kit/components/Hardware/ConnectionTroubleShootingAccordion'
import { ETranslations } from '@shared/locale/ETranslations'

/** Most devices are found by then. */
const patienceMs = 10_000

/** Offers help when a search takes long. It is still there after a look at the phone's settings. */
export function TroubleShootingButton() {
  const { formatMessage } = useIntl()
  if (!useLasting(true, patienceMs)) return null
  return (
    <Accordion type="single" collapsible>
      <Accordion.Item value="help">
        <Accordion.Trigger>
          {({ open }) => (
            <>
              <SizableText flex={1} size="$bodyLgMedium">
                {formatMessage({ id: ETranslations.troubleshooting_show_helper_cta_label })}
              </SizableText>
              <Icon name={open ? 'MinusLargeOutline' : 'PlusLargeOutline'} size="$5" color="$iconSubdued" />
            </>
          )}
        </Accordion.Trigger>
        <Accordion.Content>
          <ConnectionTroubleShootingAccordion />
        </Accordion.Content>
      </Accordion.Item>
    </Accordion>
  )
}
