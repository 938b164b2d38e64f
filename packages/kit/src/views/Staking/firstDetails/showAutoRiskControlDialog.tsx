import { useIntl } from 'react-intl'
import { Accordion, Dialog, Icon, SizableText, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const points = [
  ETranslations.earn_auto_risk_control_desc_1,
  ETranslations.earn_auto_risk_control_desc_2,
  ETranslations.earn_auto_risk_control_desc_3,
]

function AutoRiskControlContent() {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$3">
      {points.map((id, at) => (
        <SizableText key={id} size="$bodyLg">{`${at + 1}. ${formatMessage({ id })}`}</SizableText>
      ))}
      <Accordion type="single" collapsible>
        <Accordion.Item value="disclaimer">
          <Accordion.Trigger justifyContent="flex-start" gap="$1">
            {({ open }) => (
              <>
                <SizableText size="$bodyMd" color="$textSubdued">
                  {formatMessage({ id: ETranslations.earn_disclaimer })}
                </SizableText>
                <Stack animation="quick" transform={open ? 'rotate(180deg)' : undefined}>
                  <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
                </Stack>
              </>
            )}
          </Accordion.Trigger>
          <Accordion.Content>
            <SizableText size="$bodyMd" color="$textSubdued">
              {formatMessage({ id: ETranslations.earn_auto_risk_control_disclaimer })}
            </SizableText>
          </Accordion.Content>
        </Accordion.Item>
      </Accordion>
    </YStack>
  )
}

/** How a provider takes money back when the risk rises. */
export const showAutoRiskControlDialog = ({ title, confirmText }: { title: string; confirmText: string }) =>
  Dialog.show({
    icon: 'ShieldCheckDoneOutline',
    tone: 'success',
    title,
    renderContent: <AutoRiskControlContent />,
    showCancelButton: false,
    onConfirmText: confirmText,
    confirmButtonProps: { variant: 'secondary' },
  })
