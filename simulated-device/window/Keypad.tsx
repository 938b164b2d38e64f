/*
 * Draws the digits in the order given, three to a row, and below them a dot for each digit typed
 * so far. The PIN itself belongs to the parent.
 */
import { Button, SizableText, Stack, XStack, YStack } from '@components/index'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'

/** Nobody who looks at the app sees the digits: it is told their places only, and they change each time. */
export function Keypad({
  digits,
  isTypedInApp,
  hint,
  pin,
  onPinChange,
}: {
  /**
   * Each digit may occur only once, as it serves as the key of its button and the first of a row
   * as the key of that row.
   */
  digits: string
  isTypedInApp: boolean
  /** A real device would keep it to itself. */
  hint: string
  pin: string
  onPinChange: (pin: string) => void
}) {
  // When typing happens in the app, the digits are plain boxes that only show the places.
  // Otherwise a press reports the whole new PIN: 5 after "12" gives "125".
  const renderKey = (digit: string) =>
    isTypedInApp ? (
      <Stack
        key={digit}
        flex={1}
        height={50}
        alignItems="center"
        justifyContent="center"
        borderRadius="$3"
        borderWidth={1}
        borderColor="$border"
      >
        <SizableText size="$headingXl">{digit}</SizableText>
      </Stack>
    ) : (
      <Button key={digit} size="large" flex={1} onPress={() => onPinChange(pin + digit)}>
        {digit}
      </Button>
    )

  return (
    <YStack gap="$2">
      <SizableText color="$textSubdued">{hint}</SizableText>
      {splitIntoChunks({ items: [...digits], size: 3 }).map((row) => (
        <XStack key={row[0]} gap="$2">
          {row.map(renderKey)}
        </XStack>
      ))}
      {pin !== '' && (
        <XStack alignItems="center" justifyContent="space-between">
          <SizableText size="$headingXl" aria-label={`${pin.length} digits`}>
            {'•'.repeat(pin.length)}
          </SizableText>
          <Button variant="tertiary" size="small" onPress={() => onPinChange('')}>
            Clear
          </Button>
        </XStack>
      )}
    </YStack>
  )
}
