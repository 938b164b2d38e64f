import { useIntl } from 'react-intl'
import { Button, XStack, type StackProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useRestedProblem } from './useRestedProblem'

/** The amounts that a text can mean, once nobody types on: 1.000 may be on the way to 1.0001. */
export function AmountChoices({
  choices,
  onChoose,
  ...margins
}: {
  choices: readonly string[]
  onChoose: (amount: string) => void
} & Pick<StackProps, 'mt' | 'mb'>) {
  const { formatMessage } = useIntl()
  const { isResting } = useRestedProblem(choices.join(' '), undefined)
  if (choices.length === 0 || !isResting) return null
  return (
    <XStack
      role="group"
      aria-label={formatMessage({ id: ETranslations.send_amount_unclear })}
      flexWrap="wrap"
      gap="$2"
      {...margins}
    >
      {choices.map((amount) => (
        <Button key={amount} variant="secondary" onPress={() => onChoose(amount)}>
          {amount}
        </Button>
      ))}
    </XStack>
  )
}
