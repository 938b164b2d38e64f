import { useIntl } from 'react-intl'
import { Button, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** The amounts that a text can mean. Nothing while it is clear. */
export function AmountChoices({
  choices,
  onChoose,
}: {
  choices: readonly string[]
  onChoose: (amount: string) => void
}) {
  const { formatMessage } = useIntl()
  if (choices.length === 0) return null
  return (
    <XStack
      role="group"
      aria-label={formatMessage({ id: ETranslations.send_amount_unclear })}
      flexWrap="wrap"
      gap="$2"
    >
      {choices.map((amount) => (
        <Button key={amount} variant="secondary" onPress={() => onChoose(amount)}>
          {amount}
        </Button>
      ))}
    </XStack>
  )
}
