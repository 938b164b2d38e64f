import { useIntl } from 'react-intl'
import { Accordion, Icon, SizableText } from '@components/index'
import { ConnectionTroubleShootingAccordion } from '@kit/components/Hardware/ConnectionTroubleShootingAccordion'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ETranslations } from '@shared/locale/ETranslations'

/** Most devices are found by then. */
const patienceMs = 10_000

/** Offers help when a search takes long. */
export function TroubleShootingButton() {
  const { formatMessage } = useIntl()
  if (!useIsLate(true, patienceMs)) return null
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
