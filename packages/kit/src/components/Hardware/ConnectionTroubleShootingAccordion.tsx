import { useIntl } from 'react-intl'
import { Accordion, Icon, SizableText, Stack, type StackProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const busy = {
  question: ETranslations.hardware_bluetooth_busy,
  answer: ETranslations.hardware_bluetooth_busy_desc,
}
const pairing = {
  question: ETranslations.hardware_bluetooth_pairing,
  answer: ETranslations.hardware_bluetooth_pairing_desc,
}
const hints = { usb: [busy], bluetooth: [busy, pairing] }

type Props = StackProps & { connectionType?: keyof typeof hints }

/** What to try when a device can't be reached. */
export function ConnectionTroubleShootingAccordion({ connectionType = 'bluetooth', ...props }: Props) {
  const { formatMessage } = useIntl()
  return (
    <Accordion {...props} type="single" collapsible>
      {hints[connectionType].map(({ question, answer }) => (
        <Accordion.Item key={question} value={question}>
          <Accordion.Trigger>
            {({ open }) => (
              <>
                <SizableText flex={1} size="$bodyLgMedium">
                  {formatMessage({ id: question })}
                </SizableText>
                <Stack animation="quick" transform={open ? 'rotate(180deg)' : 'rotate(0deg)'}>
                  <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
                </Stack>
              </>
            )}
          </Accordion.Trigger>
          <Accordion.Content>
            <SizableText color="$textSubdued" pb="$3">
              {formatMessage({ id: answer })}
            </SizableText>
          </Accordion.Content>
        </Accordion.Item>
      ))}
    </Accordion>
  )
}
