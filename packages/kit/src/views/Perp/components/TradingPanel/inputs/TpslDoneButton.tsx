import type { MouseEvent } from 'react'
import { useIntl } from 'react-intl'
import { Button, Keyboard, useIsKeyboardShown, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** A press would take the focus from the field, and the keyboard would go with this bar before the press counts. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** Stands on top of the keyboard: number pads have no key that closes them. */
export function TpslDoneButton({ onDone }: { onDone?: () => void }) {
  const { formatMessage } = useIntl()
  const isKeyboardShown = useIsKeyboardShown()
  if (!platformEnv.isNativeIOS && !isKeyboardShown) return null
  const finish = () => {
    Keyboard.dismiss()
    onDone?.()
  }
  return (
    <XStack
      width="100%"
      justifyContent="flex-end"
      px="$2"
      bg="$bgSubdued"
      borderTopWidth="$px"
      borderColor="$border"
      onMouseDown={keepFocus}
    >
      <Button variant="tertiary" minHeight={44} onPress={finish}>
        {formatMessage({ id: ETranslations.global_done })}
      </Button>
    </XStack>
  )
}
