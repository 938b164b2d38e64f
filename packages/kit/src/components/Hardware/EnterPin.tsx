import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { Keypad } from '../PasswordKeyboard/Keypad'

const places = [
  [1, 2, 3],
  [4, 5, 6],
  [7, 8, 9],
]

type EnterPinProps = {
  /** Gets the places that were pressed, counted from 1 row by row. */
  onConfirm: (places: string) => unknown
  switchOnDevice: () => unknown
}

/** A keypad without digits: the device shows which digit stands where, so that nobody learns the PIN from the phone. */
export function EnterPin({ onConfirm, switchOnDevice }: EnterPinProps) {
  const { formatMessage } = useIntl()
  const [pressed, setPressed] = useState('')
  const rows = places.map((row, rowIndex) =>
    row.map((place, columnIndex) => ({
      value: String(place),
      label: formatMessage(
        { id: ETranslations.hardware_pin_place },
        { row: rowIndex + 1, column: columnIndex + 1 },
      ),
      face: <Stack width="$2" height="$2" borderRadius="$full" bg="$iconSubdued" />,
    })),
  )
  return (
    <YStack gap="$5">
      <Keypad value={pressed} onChange={setPressed} rows={rows} />
      <YStack gap="$2">
        <Button variant="primary" size="large" disabled={pressed === ''} onPress={() => onConfirm(pressed)}>
          {formatMessage({ id: ETranslations.global_confirm })}
        </Button>
        <Button variant="tertiary" onPress={switchOnDevice}>
          {formatMessage({ id: ETranslations.global_enter_on_device })}
        </Button>
      </YStack>
    </YStack>
  )
}
