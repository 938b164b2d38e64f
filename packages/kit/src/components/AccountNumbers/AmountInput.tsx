import { Button, XStack } from '@components/index'
import { NumberInput, type NumberInputProps } from './NumberInput'

type AmountInputProps = Omit<NumberInputProps, 'read'> & {
  /** The amounts that are wanted most. */
  shortcuts: readonly string[]
}

/** How many accounts or addresses there shall be. */
export function AmountInput({ shortcuts, onChange, ...props }: AmountInputProps) {
  return (
    <XStack gap="$2" $xs={{ flexWrap: 'wrap' }}>
      <NumberInput
        // Beside the buttons, nothing would be left of it.
        containerProps={{ flex: 1, $xs: { minWidth: '100%' } }}
        {...props}
        read={(text) => text.replace(/\D/g, '')}
        onChange={onChange}
      />
      {shortcuts.map((amount) => (
        <Button key={amount} size="large" px="$3" minWidth={44} onPress={() => onChange?.(amount)}>
          {amount}
        </Button>
      ))}
    </XStack>
  )
}
