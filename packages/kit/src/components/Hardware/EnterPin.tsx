import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, IconButton, Stack, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const rows = [
  [1, 2, 3],
  [4, 5, 6],
  [7, 8, 9],
]
const longestPin = 50

type EnterPinProps = {
  /** Gets the places that were pressed, counted from 1 row by row. */
  onConfirm: (places: string) => unknown
  switchOnDevice: () => unknown
}

/** A keypad without digits: the device shows which digit stands where, so that nobody learns the PIN from the phone. */
export function EnterPin({ onConfirm, switchOnDevice }: EnterPinProps) {
  const { formatMessage } = useIntl()
  const [places, setPlaces] = useState('')
  return (
    <YStack gap="$5">
      <YStack gap="$2">
        <XStack height="$11" alignItems="center" justifyContent="center">
          <XStack
            role="status"
            aria-label={formatMessage({ id: ETranslations.hardware_pin_typed }, { count: places.length })}
            gap="$2"
            maxWidth="70%"
            overflow="hidden"
            justifyContent="flex-end"
          >
            {[...places].map((_, index) => (
              <Stack key={index} width="$2.5" height="$2.5" flexShrink={0} borderRadius="$full" bg="$text" />
            ))}
          </XStack>
          {places !== '' && (
            <IconButton
              position="absolute"
              right={0}
              variant="tertiary"
              icon="BackspaceOutline"
              title={formatMessage({ id: ETranslations.global_delete })}
              onPress={() => setPlaces(places.slice(0, -1))}
            />
          )}
        </XStack>
        {rows.map((row, rowIndex) => (
          <XStack key={rowIndex} gap="$2">
            {row.map((place, columnIndex) => (
              <Stack
                key={place}
                role="button"
                aria-label={formatMessage(
                  { id: ETranslations.hardware_pin_place },
                  { row: rowIndex + 1, column: columnIndex + 1 },
                )}
                flex={1}
                height={52}
                alignItems="center"
                justifyContent="center"
                borderRadius="$3"
                bg="$bgStrong"
                hoverStyle={{ bg: '$bgStrongActive' }}
                pressStyle={{ bg: '$bgStrongActive' }}
                focusVisibleStyle={{ outlineStyle: 'solid', outlineWidth: 2, outlineColor: '$focusRing' }}
                onPress={() => setPlaces((typed) => (typed + place).slice(0, longestPin))}
              >
                <Stack width="$2" height="$2" borderRadius="$full" bg="$iconSubdued" />
              </Stack>
            ))}
          </XStack>
        ))}
      </YStack>
      <YStack gap="$2">
        <Button variant="primary" size="large" disabled={places === ''} onPress={() => onConfirm(places)}>
          {formatMessage({ id: ETranslations.global_confirm })}
        </Button>
        <Button variant="tertiary" onPress={switchOnDevice}>
          {formatMessage({ id: ETranslations.global_enter_on_device })}
        </Button>
      </YStack>
    </YStack>
  )
}
